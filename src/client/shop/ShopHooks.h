#pragma once

#include "base/core/Hooks.h"
#include "client/foundation/MessageHub.h"

namespace tolvex {

// The shop takes a while until it knows its prices; then it publishes StoreReadyGM.
HOOK(IsStoreReady, shop, bool());
struct StoreReadyGM : HubMessage {
    using HubMessage::HubMessage;
};

HOOK(ResetOfferTimes, shop, void());
HOOK(ShowOffer, shop, void()); // as soon as the shop is ready
HOOK(OpenOffer, shop, void(std::int32_t iapId));
// Nobody is offered the starter pack at the moment.
HOOK(IsStarterPackOffered, shop, bool());

}
