#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

// The daily reward of a league division.
struct DailyRankingRewardsGRSI : GridRowStorageItem {
    DESCRIBED(DailyRankingRewardsGRSI)

    std::int64_t Division = 0; // the last division with this reward
    ItemIdCounts Reward;

    // Leaves out championship tickets on days when no championship is running or begins.
    ItemIdCounts GetScaledRewards(const Cohorts& cohorts) const;
};

class DailyRankingRewardsGSI
    : public DynamicGSI<StorageKeyType::DailyRankingRewards, std::int16_t, DailyRankingRewardsGRSI> {
public:
    // The first row at or above the division, else the highest one. Throws when there are none.
    RowPointer<DailyRankingRewardsGRSI> GetDailyRankingReward(std::int64_t rank) const;
};

}
