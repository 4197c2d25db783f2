#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// Which side of a manager's work a quest of the trial event belongs to.
ENUMERATION(QuestCategory, std::int32_t, Activity = 0, Business = 1, Manager = 2, Progress = 3, None = 4);

}
