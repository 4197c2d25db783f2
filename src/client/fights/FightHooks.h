#pragma once

#include "base/core/Delegate.h"
#include "base/core/Hooks.h"
#include "shared/enums/Unlocks.h"

namespace tolvex {

// Shows the dialogue after a story fight, before the results.
HOOK(ShowPostFightCutScene, quests, void(bool userWon, const Delegate<>& whenFinished));
// Whether a tutorial for the feature is running; other hints about it must wait.
HOOK(IsBeingTaught, quests, bool(Unlocks feature));

}
