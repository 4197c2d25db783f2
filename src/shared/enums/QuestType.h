/*
 * Separates one-time quests, achievements, daily quests and story quests.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(QuestType, std::uint8_t, None = 0, OneTime = 1, Achievement = 2, Daily = 3, Story = 4);

}
