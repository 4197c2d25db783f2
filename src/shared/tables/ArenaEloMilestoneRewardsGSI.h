/*
 * Holds the arena milestones, each with a requirement and its reward.
 */
#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

// The reward for a fighter's arena rating.
struct ArenaEloMilestoneRewardsGRSI : GridRowStorageItem {
    DESCRIBED(ArenaEloMilestoneRewardsGRSI)

    std::int32_t Requirement = 0;
    ItemIdCounts Reward;

    ItemIdCounts GetScaledRewards(const Cohorts& cohorts) const;

    // Changes the row itself, so GetScaledRewards then scales the new reward.
    void Override(const CohortOverrideGRSI& change);
};

class ArenaEloMilestoneRewardsGSI
    : public ShortStaticGSI<StorageKeyType::ArenaEloMilestoneRewards, ArenaEloMilestoneRewardsGRSI> {};

}
