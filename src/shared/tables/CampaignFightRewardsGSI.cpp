/*
 * Describes the rewards of campaign fights and scales the countable items; customization items are
 * not scaled.
 */
#include "shared/tables/CampaignFightRewardsGSI.h"

#include "shared/rules/RewardHelper.h"

namespace tolvex {

DESCRIBE(CampaignFightRewardsGRSI) {
    MEMBER(0, Reward);
    MEMBER(1, RewardCustomizationItems);
}
GRID(CampaignFightRewardsGSI);

ItemIdCounts CampaignFightRewardsGRSI::GetScaledRewards(const Cohorts& cohorts) const {
    return RewardHelper::GetScaledCurrency(Reward, cohorts);
}

}
