#pragma once

#include "base/core/Hooks.h"
#include "shared/enums/Unlocks.h"

namespace tolvex {

HOOK(BossFightHeld, social, void()); // a fight against the boss of a whole team uses up one try
// Whether a tutorial for the feature is running; other hints about it must wait.
HOOK(IsBeingTaught, quests, bool(Unlocks feature));

}
