#pragma once

#include "base/core/Completion.h"
#include "base/core/Hooks.h"

namespace tolvex {

// The next time that the player comes to the hub, he sees his chapter again.
HOOK(ReturnToJourney, hub, void());

// Ways that are more than a screen.
HOOK(ShowGymView, hub, void()); // from wherever he is
HOOK(VisitTrialEvent, quests, void(const Completion<>& done));

HOOK(LetADayPass, devtools, void()); // for whoever looks after the game

}
