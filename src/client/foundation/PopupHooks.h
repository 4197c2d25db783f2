#pragma once

#include "base/core/Hooks.h"
#include "client/foundation/MessagePopupConfiguration.h"
#include "shared/enums/CurrencyType.h"

namespace tolvex {

class SceneObject;

// What those who have no screen of their own ask of the popups.
HOOK(ShowConfigurableMessagePopup, screens, void(const MessagePopupConfiguration&));
HOOK(ShowLoadingAnimation, screens, void());
HOOK(HideLoadingAnimation, screens, void(float delay)); // in seconds; below 0: at once
HOOK(LeaveScreen, screens, void());

// The shop, and the gift for watching an advertisement that stands in for it.
enum class ShopEntrance : bool { Front, Bank };
HOOK(OpenShopBundleScreens, shop, void(ShopEntrance));
HOOK(OpenShopForFunds, shop, void(ShopEntrance)); // of whoever cannot pay for what he wants
HOOK(IsDailyGiftAvailable, partners, bool());
HOOK(ShowDailyGiftPopup, partners, void());
}
