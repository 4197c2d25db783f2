#pragma once

#include "base/core/Hooks.h"
#include "shared/enums/Unlocks.h"

namespace tolvex {

// What the tasks of an event need before the player can begin with them.
HOOK(ChapterNumberToUnlock, quests, int(Unlocks)); // 0 for none
HOOK(HasDailyTasks, quests, bool());

}
