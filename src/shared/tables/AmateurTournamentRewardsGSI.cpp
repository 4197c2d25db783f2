/*
 * Describes the tournament reward rows and scales their items for the given cohorts; SkillPoints
 * are not part of the scaled result.
 */
#include "shared/tables/AmateurTournamentRewardsGSI.h"

#include "shared/rules/RewardHelper.h"

namespace tolvex {

DESCRIBE(AmateurTournamentRewardsGRSI) {
    MEMBER(0, FighterLevel);
    MEMBER(1, Position);
    MEMBER(2, Rewards);
    MEMBER(3, SkillPoints);
}
GRID(AmateurTournamentRewardsGSI);

ItemIdCounts AmateurTournamentRewardsGRSI::GetScaledRewards(const Cohorts& cohorts) const {
    return RewardHelper::GetScaledCurrency(Rewards, cohorts);
}

}
