#pragma once

#include "shared/data/ItemIdCount.h"

namespace tolvex {

// The daily reward that a fighter in this division earns for the gym.
ItemIdCounts DailyRewardOfDivision(std::int32_t division);

}
