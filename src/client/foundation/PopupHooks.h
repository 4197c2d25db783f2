#pragma once

#include "base/core/Hooks.h"
#include "client/foundation/MessagePopupConfiguration.h"
#include "shared/enums/CurrencyType.h"

#include <memory>

namespace tolvex {

class SceneObject;

// Popups for parts of the game without a screen of their own.
HOOK(ShowConfigurableMessagePopup, screens, void(const MessagePopupConfiguration&));
HOOK(CoverWithLoading, screens, std::shared_ptr<const void>()); // the player waits until the result is destroyed

// The shop, and the daily gift for watching an advertisement.
enum class ShopEntrance : bool { Front, Bank };
HOOK(OpenShopBundleScreens, shop, void(ShopEntrance));
HOOK(OpenShopForFunds, shop, void(ShopEntrance)); // when the player can't afford something
HOOK(IsDailyGiftAvailable, partners, bool());
HOOK(ShowDailyGiftPopup, partners, void());
}
