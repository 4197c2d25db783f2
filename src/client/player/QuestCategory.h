#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// The part of a manager's work that a quest of the trial event belongs to.
ENUMERATION(QuestCategory, std::int32_t, Activity = 0, Business = 1, Manager = 2, Progress = 3, None = 4);

}
