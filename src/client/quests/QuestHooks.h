#pragma once

#include "base/core/Hooks.h"

namespace tolvex {

// Opens the chapter page when the player next returns to the hub.
HOOK(ReturnToJourney, hub, void());

HOOK(ShowGymView, hub, void()); // from any screen

// Shows no offers for a while to new players, and after the tutorial.
HOOK(ResetOfferTimes, shop, void());

}
