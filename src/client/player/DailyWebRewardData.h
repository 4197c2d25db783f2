#pragma once

#include "shared/data/ItemIdCount.h"

namespace tolvex {

// One day in the calendar of daily rewards, as it looks on the player's current day.
struct DailyWebRewardData {
    std::int32_t DayID = 0;
    ItemIdCounts Reward;
    bool Claimed = false;
    std::int32_t CurrentDay = 0;

    bool Today() const { return DayID == CurrentDay; }
    bool NextDay() const { return DayID == CurrentDay + 1; }
    bool Locked() const { return DayID > CurrentDay + 1; }
    bool ReadyForClaiming() const { return !Claimed && DayID <= CurrentDay; }
};

}
