/*
 * Holds the countable items and the customization items for campaign fights.
 */
#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

struct CampaignFightRewardsGRSI : GridRowStorageItem {
    DESCRIBED(CampaignFightRewardsGRSI)

    ItemIdCounts Reward;
    /* GetScaledRewards doesn't include these, so they must be read separately. */
    std::vector<std::int32_t> RewardCustomizationItems;

    ItemIdCounts GetScaledRewards(const Cohorts& cohorts) const;
};

class CampaignFightRewardsGSI : public ShortStaticGSI<StorageKeyType::CampaignFightRewards, CampaignFightRewardsGRSI> {
};

}
