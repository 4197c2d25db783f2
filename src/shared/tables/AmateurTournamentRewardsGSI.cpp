#include "shared/tables/AmateurTournamentRewardsGSI.h"

#include "shared/rules/RewardHelper.h"

namespace tolvex {

DESCRIBE(AmateurTournamentRewardsGRSI) {
    d.Member(0, "FighterLevel", &AmateurTournamentRewardsGRSI::FighterLevel)
        .Member(1, "Position", &AmateurTournamentRewardsGRSI::Position)
        .Member(2, "Rewards", &AmateurTournamentRewardsGRSI::Rewards)
        .Member(3, "SkillPoints", &AmateurTournamentRewardsGRSI::SkillPoints);
}
GRID(AmateurTournamentRewardsGSI);

ItemIdCounts AmateurTournamentRewardsGRSI::GetScaledRewards(const Cohorts& cohorts) const {
    return RewardHelper::GetScaledCurrency(Rewards, cohorts);
}

}
