/*
 * Describes the reward rows and leaves the scaling of their stored amounts for given cohorts to
 * RewardHelper.
 */
#include "shared/tables/FightClubRewardsGSI.h"

#include "shared/rules/RewardHelper.h"

namespace tolvex {

DESCRIBE(FightClubRewardsGRSI) {
    MEMBER(0, FighterLevel);
    MEMBER(1, Position);
    MEMBER(2, Rewards);
}
GRID(FightClubRewardsGSI);

ItemIdCounts FightClubRewardsGRSI::GetScaledRewards(const Cohorts& cohorts) const {
    return RewardHelper::GetScaledCurrency(Rewards, cohorts);
}

}
