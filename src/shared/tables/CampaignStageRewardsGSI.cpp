/*
 * Describes the rewards of campaign stages; only the countable items are scaled for the given
 * cohorts.
 */
#include "shared/tables/CampaignStageRewardsGSI.h"

#include "shared/rules/RewardHelper.h"

namespace tolvex {

DESCRIBE(CampaignStageRewardsGRSI) {
    MEMBER(0, Reward);
    MEMBER(1, RewardCustomizationItems);
}
GRID(CampaignStageRewardsGSI);

ItemIdCounts CampaignStageRewardsGRSI::GetScaledRewards(const Cohorts& cohorts) const {
    return RewardHelper::GetScaledCurrency(Reward, cohorts);
}

}
