/*
 * Says whether a quest is about collecting items or spending them.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(QuestActionWithItems, std::uint8_t, None = 0, Collect = 1, Spend = 2);

}
