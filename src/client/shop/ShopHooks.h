#pragma once

#include "base/core/Hooks.h"
#include "client/foundation/MessageHub.h"
#include "shared/enums/IapType.h"

namespace tolvex {

class SceneObject;

// The shop needs some time to load its prices; then it publishes StoreReadyGM.
HOOK(IsStoreReady, shop, bool());
struct StoreReadyGM : HubMessage {
    using HubMessage::HubMessage;
};

// Offers appear at the hub, and move into their buttons there when they close.
HOOK(TimesAtHub, hub, int());
HOOK(ButtonOfOffer, hub, const SceneObject*(IapType kind)); // null while the button is hidden

}
