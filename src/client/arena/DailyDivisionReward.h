#pragma once

#include "shared/data/ItemIdCount.h"

namespace tolvex {

// What a fighter in this division brings his gym each day. Championship tickets go to those who can use them.
ItemIdCounts DailyRewardOfDivision(std::int32_t division);

}
