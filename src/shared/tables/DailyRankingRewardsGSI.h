#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

// What a division of the league earns each day.
struct DailyRankingRewardsGRSI : GridRowStorageItem {
    DESCRIBED(DailyRankingRewardsGRSI)

    std::int64_t Division = 0; // up to this one
    ItemIdCounts Reward;

    // Without championship tickets on days on which no championship runs or begins.
    ItemIdCounts GetScaledRewards(const Cohorts& cohorts) const;
};

class DailyRankingRewardsGSI
    : public DynamicGSI<StorageKeyType::DailyRankingRewards, std::int16_t, DailyRankingRewardsGRSI> {
public:
    // The first row that is not below the division, else the highest one. Throws when there are none.
    RowPointer<DailyRankingRewardsGRSI> GetDailyRankingReward(std::int64_t rank) const;
};

}
