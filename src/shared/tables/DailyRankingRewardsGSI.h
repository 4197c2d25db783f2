#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

// What a division of the league earns each day.
struct DailyRankingRewardsGRSI : GridRowStorageItem {
    DESCRIBED(DailyRankingRewardsGRSI)

    std::int64_t Division = 0; // up to this one
    ItemIdCounts Reward;
};

class DailyRankingRewardsGSI
    : public DynamicGSI<StorageKeyType::DailyRankingRewards, std::int16_t, DailyRankingRewardsGRSI> {};

}
