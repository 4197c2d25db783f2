/*
 * Describes the rewards by preset and final place, and scales a row's rewards for a player's
 * cohorts through RewardHelper.
 */
#include "shared/tables/TournamentPresetRewardsGSI.h"

#include "shared/rules/RewardHelper.h"

namespace tolvex {

DESCRIBE(TournamentPresetRewardsGRSI) {
    MEMBER(0, PresetId);
    MEMBER(1, Position);
    MEMBER(2, Rewards);
}
GRID(TournamentPresetRewardsGSI);

ItemIdCounts TournamentPresetRewardsGRSI::GetScaledRewards(const Cohorts& cohorts) const {
    return RewardHelper::GetScaledCurrency(Rewards, cohorts);
}

}
