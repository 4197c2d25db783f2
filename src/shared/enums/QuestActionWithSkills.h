/*
 * Says whether a quest is about training skills or acquiring them.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(QuestActionWithSkills, std::uint8_t, None = 0, Train = 1, Acquire = 2);

}
