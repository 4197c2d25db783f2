#pragma once

#include "client/shop/offers/OffersHandler.h"

#include <span>

namespace tolvex {

// Decides when an offer appears at the hub, and which one: the kinds take turns, each has its own conditions, and an
// offer that was seen pauses for a while.
namespace SpecialOffersController {

using Handlers = std::span<const std::unique_ptr<OffersHandler>>;
Handlers OfferHandlers();
// Null for a kind that is never offered automatically.
OffersHandler* GetOfferHandler(IapType iapType);
bool HasAvailableOffer(IapType iapType);

// False when offers aren't allowed now, or there is none.
bool TryToShowOffer();
// Ignores delays and cooldowns.
void ShowOfferNow(IapType iapType);
// Shows a temporary deal that the server has given this player. False when it is over, can't be bought or was shown.
bool ShowDealNow(std::int32_t iapId);
// Next time, this kind gets the first turn.
void SetReadyToShowOfferNow(IapType iapType);
void ResetReadyToShowOfferTime();
void ResetShowingOfferCooldown();
TimeSpan TimeToStartShowingOffers();
// Call this when the player presses the offer's button.
void Open(std::int32_t iapId);

// Lists the conditions for showing an offer, and whether each is met. Developers can enable a button at the hub that
// shows this text.
std::string StateDebugString();
bool& DebugOffersButtonActive();
// Turns offers off for screenshots and tests.
void SetOffersWanted(bool wanted);

}

}
