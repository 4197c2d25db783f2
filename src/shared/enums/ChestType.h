/*
 * Numbers chests from 1. A quest chest's value is one above its suffix, and None is 7, not zero.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(ChestType, std::uint8_t, IAPBonusChest = 1, SevenDayQuest_1 = 2, SevenDayQuest_2 = 3, SevenDayQuest_3 = 4,
            SevenDayQuest_4 = 5, SevenDayQuest_5 = 6, None = 7);

}
