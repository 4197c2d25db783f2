#include "shared/tables/CampaignMilestoneRewardsGSI.h"

#include "shared/rules/RewardHelper.h"
#include "shared/tables/CohortOverrideGSI.h"

namespace tolvex {

DESCRIBE(CampaignMilestoneRewardsGRSI) {
    d.Member(0, "Requirement", &CampaignMilestoneRewardsGRSI::Requirement)
        .Member(1, "Reward", &CampaignMilestoneRewardsGRSI::Reward)
        .Member(2, "RewardCustomizationItems", &CampaignMilestoneRewardsGRSI::RewardCustomizationItems);
}
GRID(CampaignMilestoneRewardsGSI);

ItemIdCounts CampaignMilestoneRewardsGRSI::GetScaledRewards(const Cohorts& cohorts) const {
    return RewardHelper::GetScaledCurrency(Reward, cohorts);
}

void CampaignMilestoneRewardsGRSI::Override(const CohortOverrideGRSI& change) {
    if (change.Property == "Reward") Reward = change.CountableItems;
    if (change.Property == "Requirement") Requirement = change.TruncatedValue();
}

}
