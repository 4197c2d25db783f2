#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

// A milestone of the daily objectives.
struct DailyQuestRewardsGRSI : GridRowStorageItem {
    DESCRIBED(DailyQuestRewardsGRSI)

    std::int64_t Points = 0;
    ItemIdCounts Reward;

    ItemIdCounts GetScaledResources(int maxGymTier, const Cohorts& cohorts) const;
};

class DailyQuestRewardsGSI : public DynamicGSI<StorageKeyType::DailyQuestRewards, std::int16_t, DailyQuestRewardsGRSI> {
public:
    // The first milestone at or above the points, else the highest one. Throws when there are none.
    RowPointer<DailyQuestRewardsGRSI> GetDailyRewardsForPoints(std::int64_t points) const;
};

}
