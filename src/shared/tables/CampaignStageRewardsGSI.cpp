#include "shared/tables/CampaignStageRewardsGSI.h"

#include "shared/rules/RewardHelper.h"

namespace tolvex {

DESCRIBE(CampaignStageRewardsGRSI) {
    d.Member(0, "Reward", &CampaignStageRewardsGRSI::Reward)
        .Member(1, "RewardCustomizationItems", &CampaignStageRewardsGRSI::RewardCustomizationItems);
}
GRID(CampaignStageRewardsGSI);

ItemIdCounts CampaignStageRewardsGRSI::GetScaledRewards(const Cohorts& cohorts) const {
    return RewardHelper::GetScaledCurrency(Reward, cohorts);
}

}
