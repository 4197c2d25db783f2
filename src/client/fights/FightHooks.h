#pragma once

#include "base/core/Delegate.h"
#include "base/core/Hooks.h"
#include "shared/enums/Unlocks.h"

namespace tolvex {

// What is said when a fight of the manager's story is over, before anybody reads how it went.
HOOK(ShowPostFightCutScene, quests, void(bool userWon, const Delegate<>& whenFinished));
// Somebody still explains the feature; until he has done so, nobody else speaks of it.
HOOK(IsBeingTaught, quests, bool(Unlocks feature));

}
