#include "shared/tables/CampaignFightRewardsGSI.h"

#include "shared/rules/RewardHelper.h"

namespace tolvex {

DESCRIBE(CampaignFightRewardsGRSI) {
    d.Member(0, "Reward", &CampaignFightRewardsGRSI::Reward)
        .Member(1, "RewardCustomizationItems", &CampaignFightRewardsGRSI::RewardCustomizationItems);
}
GRID(CampaignFightRewardsGSI);

ItemIdCounts CampaignFightRewardsGRSI::GetScaledRewards(const Cohorts& cohorts) const {
    return RewardHelper::GetScaledCurrency(Reward, cohorts);
}

}
