/*
 * Holds the campaign milestones, whose requirement and countable reward can differ by cohort.
 */
#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

struct CampaignMilestoneRewardsGRSI : GridRowStorageItem {
    DESCRIBED(CampaignMilestoneRewardsGRSI)

    std::int32_t Requirement = 0;
    ItemIdCounts Reward;
    std::vector<std::int32_t> RewardCustomizationItems;

    ItemIdCounts GetScaledRewards(const Cohorts& cohorts) const;

    /* Must run before GetScaledRewards for the result to include the changed reward. */
    void Override(const CohortOverrideGRSI& change);
};

class CampaignMilestoneRewardsGSI
    : public ShortStaticGSI<StorageKeyType::CampaignMilestoneRewards, CampaignMilestoneRewardsGRSI> {};

}
