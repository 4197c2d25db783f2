/*
 * Ranks rewards from 0 to 3; RewardUIHelper uses these numbers as indexes of its colours.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(RewardRarity, std::int32_t, Common = 0, Rare = 1, Epic = 2, Legendary = 3);

}
