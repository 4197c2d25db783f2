#include "shared/tables/OfficialTournamentRewardsGSI.h"

#include "shared/rules/RewardHelper.h"

namespace tolvex {

DESCRIBE(OfficialTournamentRewardsGRSI) {
    d.Member(0, "FighterLevel", &OfficialTournamentRewardsGRSI::FighterLevel)
        .Member(1, "Position", &OfficialTournamentRewardsGRSI::Position)
        .Member(2, "Rewards", &OfficialTournamentRewardsGRSI::Rewards)
        .Member(3, "SkillPoints", &OfficialTournamentRewardsGRSI::SkillPoints);
}
GRID(OfficialTournamentRewardsGSI);

ItemIdCounts OfficialTournamentRewardsGRSI::GetScaledRewards(const Cohorts& cohorts) const {
    return RewardHelper::GetScaledCurrency(Rewards, cohorts);
}

}
