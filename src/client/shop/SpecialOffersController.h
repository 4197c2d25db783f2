#pragma once

#include "client/shop/IAPController.h"

#include <optional>

namespace tolvex {

// A product that is offered to the player by itself, perhaps only for a while.
struct OfferData {
    IAPPointer iap;
    std::optional<DateTime> expires;
};

// Decides when the player is offered something over the main screen, and what: the kinds take turns, each has its own
// conditions, and the same thing does not come twice in a row.
namespace SpecialOffersController {

// False when this is no moment for it, or there is nothing.
bool TryToShowOffer();
// Whatever was shown last.
void ShowOfferNow(IapType iapType);
void SetReadyToShowOfferNow(IapType iapType);
void ResetReadyToShowOfferTime();
// The player has pressed it.
void Open(std::int32_t iapId);

// What there is of a kind, and what stands in its way; for developers.
IAPController::List FindOffers(IapType iapType);
std::string StateDebugString();

}

}
