/*
 * Declares the web calendar's rewards. Day is a column of its own, apart from the row's key.
 */
#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

struct DailyWebRewardGRSI : GridRowStorageItem {
    DESCRIBED(DailyWebRewardGRSI)

    std::int64_t Day = 0; // of the calendar
    ItemIdCounts Reward;
};

class DailyWebRewardGSI : public IntStaticGSI<StorageKeyType::DailyWebRewards, DailyWebRewardGRSI> {};

}
