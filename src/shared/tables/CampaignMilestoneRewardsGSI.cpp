/*
 * Scales the rewards of campaign milestones and applies cohort overrides to them.
 */
#include "shared/tables/CampaignMilestoneRewardsGSI.h"

#include "shared/rules/RewardHelper.h"
#include "shared/tables/CohortOverrideGSI.h"

namespace tolvex {

DESCRIBE(CampaignMilestoneRewardsGRSI) {
    MEMBER(0, Requirement);
    MEMBER(1, Reward);
    MEMBER(2, RewardCustomizationItems);
}
GRID(CampaignMilestoneRewardsGSI);

ItemIdCounts CampaignMilestoneRewardsGRSI::GetScaledRewards(const Cohorts& cohorts) const {
    return RewardHelper::GetScaledCurrency(Reward, cohorts);
}

void CampaignMilestoneRewardsGRSI::Override(const CohortOverrideGRSI& change) {
    // A change names one property, so at most one of these two lines applies.
    // RewardCustomizationItems can't be overridden.
    if (change.Property == "Reward") Reward = change.CountableItems;
    if (change.Property == "Requirement") Requirement = change.TruncatedValue();
}

}
