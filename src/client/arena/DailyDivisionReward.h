#pragma once

#include "shared/data/ItemIdCount.h"

namespace tolvex {

// What a fighter in this division brings his gym each day.
ItemIdCounts DailyRewardOfDivision(std::int32_t division);

}
