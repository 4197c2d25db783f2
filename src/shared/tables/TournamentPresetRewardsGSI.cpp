#include "shared/tables/TournamentPresetRewardsGSI.h"

#include "shared/rules/RewardHelper.h"

namespace tolvex {

DESCRIBE(TournamentPresetRewardsGRSI) {
    d.Member(0, "PresetId", &TournamentPresetRewardsGRSI::PresetId)
        .Member(1, "Position", &TournamentPresetRewardsGRSI::Position)
        .Member(2, "Rewards", &TournamentPresetRewardsGRSI::Rewards);
}
GRID(TournamentPresetRewardsGSI);

ItemIdCounts TournamentPresetRewardsGRSI::GetScaledRewards(const Cohorts& cohorts) const {
    return RewardHelper::GetScaledCurrency(Rewards, cohorts);
}

}
