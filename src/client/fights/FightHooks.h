#pragma once

#include "base/core/Delegate.h"
#include "base/core/Hooks.h"

namespace tolvex {

// What is said when a fight of the manager's story is over, before anybody reads how it went.
HOOK(ShowPostFightCutScene, quests, void(bool userWon, const Delegate<>& whenFinished));

}
