#include "shared/tables/JoinSocialRewardsGSI.h"

#include "shared/rules/RewardHelper.h"

namespace tolvex {

DESCRIBE(JoinSocialRewardGRSI) {
    d.Member(0, "SocialTypeAction", &JoinSocialRewardGRSI::SocialTypeAction)
        .Member(1, "Rewards", &JoinSocialRewardGRSI::Rewards);
}
GRID(JoinSocialRewardsGSI);

ItemIdCounts JoinSocialRewardGRSI::GetScaledRewards(const Cohorts& cohorts) const {
    return RewardHelper::GetScaledCurrency(Rewards, cohorts);
}

}
