#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

struct CampaignMilestoneRewardsGRSI : GridRowStorageItem {
    DESCRIBED(CampaignMilestoneRewardsGRSI)

    std::int32_t Requirement = 0;
    ItemIdCounts Reward;
    std::vector<std::int32_t> RewardCustomizationItems;
};

class CampaignMilestoneRewardsGSI
    : public ShortStaticGSI<StorageKeyType::CampaignMilestoneRewards, CampaignMilestoneRewardsGRSI> {};

}
