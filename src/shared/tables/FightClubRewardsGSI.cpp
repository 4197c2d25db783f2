#include "shared/tables/FightClubRewardsGSI.h"

#include "shared/rules/RewardHelper.h"

namespace tolvex {

DESCRIBE(FightClubRewardsGRSI) {
    d.Member(0, "FighterLevel", &FightClubRewardsGRSI::FighterLevel)
        .Member(1, "Position", &FightClubRewardsGRSI::Position)
        .Member(2, "Rewards", &FightClubRewardsGRSI::Rewards);
}
GRID(FightClubRewardsGSI);

ItemIdCounts FightClubRewardsGRSI::GetScaledRewards(const Cohorts& cohorts) const {
    return RewardHelper::GetScaledCurrency(Rewards, cohorts);
}

}
