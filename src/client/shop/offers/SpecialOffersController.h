#pragma once

#include "client/shop/offers/OffersHandler.h"

#include <span>

namespace tolvex {

// Decides when the player is offered something over the hub, and what: the kinds take turns, each has its own conditions,
// and one that was seen rests for a while.
namespace SpecialOffersController {

using Handlers = std::span<const std::unique_ptr<OffersHandler>>;
Handlers OfferHandlers();
// Null for a kind that never comes by itself.
OffersHandler* GetOfferHandler(IapType iapType);
bool HasAvailableOffer(IapType iapType);

// False when this is no moment for it, or there is nothing.
bool TryToShowOffer();
// Whatever was shown last.
void ShowOfferNow(IapType iapType);
// One that the server gives to this player for a time. False when it is over or he can't buy it.
bool ShowDealNow(std::int32_t iapId);
// The next time it is the first one that is asked.
void SetReadyToShowOfferNow(IapType iapType);
void ResetReadyToShowOfferTime();
void ResetShowingOfferCooldown();
TimeSpan TimeToStartShowingOffers();
// The player has pressed its button.
void Open(std::int32_t iapId);

// What stands in their way; for developers, who may have a button for it at the hub.
std::string StateDebugString();
bool& DebugOffersButtonActive();
// Whoever takes a picture or plays a test wants to see something else.
void SetOffersWanted(bool wanted);

}

}
