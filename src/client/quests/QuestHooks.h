#pragma once

#include "base/core/Completion.h"
#include "base/core/Hooks.h"

namespace tolvex {

// The next time that the player comes to the hub, he sees his chapter again.
HOOK(ReturnToJourney, hub, void());

// Ways that are more than a screen.
HOOK(ShowGymView, hub, void()); // from wherever he is
HOOK(VisitTrialEvent, quests, void(const Completion<>& done));

// Whoever has just begun, or has just taken his first steps, is left alone for a while.
HOOK(ResetOfferTimes, shop, void());

HOOK(LetADayPass, devtools, void()); // for whoever looks after the game

}
