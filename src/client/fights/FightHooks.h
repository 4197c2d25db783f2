#pragma once

#include "base/core/Hooks.h"
#include "shared/enums/Unlocks.h"

namespace tolvex {

HOOK(BossFightHeld, social, void()); // call after a fight against a team's boss, which uses up one try
// Whether a tutorial for the feature is running; other hints about it must wait.
HOOK(IsBeingTaught, quests, bool(Unlocks feature));

}
