/*
 * Describes tournament rewards by fighter level and position, and scales the Rewards list for
 * cohorts through RewardHelper.
 */
#include "shared/tables/OfficialTournamentRewardsGSI.h"

#include "shared/rules/RewardHelper.h"

namespace tolvex {

DESCRIBE(OfficialTournamentRewardsGRSI) {
    MEMBER(0, FighterLevel);
    MEMBER(1, Position);
    MEMBER(2, Rewards);
    MEMBER(3, SkillPoints);
}
GRID(OfficialTournamentRewardsGSI);

ItemIdCounts OfficialTournamentRewardsGRSI::GetScaledRewards(const Cohorts& cohorts) const {
    return RewardHelper::GetScaledCurrency(Rewards, cohorts);
}

}
