/*
 * Describes a row that links a social action to its rewards, which RewardHelper scales for the
 * given cohorts.
 */
#include "shared/tables/JoinSocialRewardsGSI.h"

#include "shared/rules/RewardHelper.h"

namespace tolvex {

DESCRIBE(JoinSocialRewardGRSI) {
    MEMBER(0, SocialTypeAction);
    MEMBER(1, Rewards);
}
GRID(JoinSocialRewardsGSI);

ItemIdCounts JoinSocialRewardGRSI::GetScaledRewards(const Cohorts& cohorts) const {
    return RewardHelper::GetScaledCurrency(Rewards, cohorts);
}

}
