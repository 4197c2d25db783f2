#pragma once

#include "base/core/Hooks.h"
#include "client/screens/MessagePopupConfiguration.h"
#include "shared/enums/CurrencyType.h"

namespace tolvex {

class SceneObject;

// What those who have no screen of their own ask of the popups.
HOOK(ShowConfigurableMessagePopup, void(const MessagePopupConfiguration&));
HOOK(ShowLoadingAnimation, void());
HOOK(HideLoadingAnimation, void(float delay)); // in seconds; below 0: at once
HOOK(ShowRewardPopup, void(const ItemIdCounts& rewards, const Delegate<>& onClose));
HOOK(ShowCurrencyTipPopup, void(const Ref<SceneObject>& icon, CurrencyType));
HOOK(HideCurrencyTipPopup, void());
HOOK(ShowCurrencyInfoPopup, void(CurrencyType));

// The shop, and the gift for watching an advertisement that stands in for it.
enum class ShopEntrance : bool { Front, Bank };
HOOK(OpenShopBundleScreens, void(ShopEntrance));
HOOK(IsDailyGiftAvailable, bool());
HOOK(ShowDailyGiftPopup, void(const Delegate<>& onClose));

}
