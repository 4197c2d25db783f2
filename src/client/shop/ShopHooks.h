#pragma once

#include "base/core/Hooks.h"
#include "client/foundation/MessageHub.h"
#include "shared/enums/IapType.h"

namespace tolvex {

class SceneObject;

// The shop takes a while until it knows its prices; then it publishes StoreReadyGM.
HOOK(IsStoreReady, shop, bool());
struct StoreReadyGM : HubMessage {
    using HubMessage::HubMessage;
};

// The game's clock, by which deals begin and end. Until it is set, nothing is sold.
HOOK(SyncTime, startup, void());
HOOK(IsSyncingTime, startup, bool());

HOOK(ShowOffer, shop, void()); // once the shop is ready
HOOK(OpenOffer, shop, void(std::int32_t iapId));

// Offers come at the hub, and go back into their buttons there.
HOOK(TimesAtHub, hub, int());
HOOK(ButtonOfOffer, hub, const SceneObject*(IapType kind)); // null while it is hidden

}
