#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

// A milestone of the daily objectives.
struct DailyQuestRewardsGRSI : GridRowStorageItem {
    DESCRIBED(DailyQuestRewardsGRSI)

    std::int64_t Points = 0;
    ItemIdCounts Reward;
};

class DailyQuestRewardsGSI : public DynamicGSI<StorageKeyType::DailyQuestRewards, std::int16_t, DailyQuestRewardsGRSI> {
};

}
