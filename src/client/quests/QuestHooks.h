#pragma once

#include "base/core/Completion.h"
#include "base/core/Hooks.h"

namespace tolvex {

// Opens the chapter page when the player next returns to the hub.
HOOK(ReturnToJourney, hub, void());

// Destinations that need more than opening a screen.
HOOK(ShowGymView, hub, void()); // from any screen
HOOK(VisitTrialEvent, quests, void(const Completion<>& done));

// Shows no offers for a while to new players, and after the tutorial.
HOOK(ResetOfferTimes, shop, void());

HOOK(LetADayPass, devtools, void()); // for developers

}
