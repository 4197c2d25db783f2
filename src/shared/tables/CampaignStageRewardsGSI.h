/*
 * Holds the countable items and the customization items for campaign stages.
 */
#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

struct CampaignStageRewardsGRSI : GridRowStorageItem {
    DESCRIBED(CampaignStageRewardsGRSI)

    ItemIdCounts Reward;
    /* Plain numbers without a count, which is why no scaling applies to them. */
    std::vector<std::int32_t> RewardCustomizationItems;

    ItemIdCounts GetScaledRewards(const Cohorts& cohorts) const;
};

class CampaignStageRewardsGSI : public ShortStaticGSI<StorageKeyType::CampaignStageRewards, CampaignStageRewardsGRSI> {
};

}
