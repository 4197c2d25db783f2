/*
 * Follows a quest from progress to its reward; 0 names no status.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(QuestStatus, std::uint8_t, InProgress = 1, Complete = 2, Rewarded = 3);

}
