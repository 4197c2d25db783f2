/*
 * Finds the boss damage reward for a stage and rank, and scales a row's reward for a player's
 * cohorts. A row covers the ranks after the previous row's DamageRank up to its own: with rows 1,
 * 3 and 10, rank 2 gets row 3.
 */
#include "shared/tables/TeamChallengeRewardBonusesGSI.h"

#include "shared/rules/RewardHelper.h"

namespace tolvex {

DESCRIBE(TeamChallengeRewardBonusGRSI) {
    MEMBER(0, Stage);
    MEMBER(1, DamageRank);
    MEMBER(2, Reward);
}
GRID(TeamChallengeRewardBonusesGSI);

ItemIdCounts TeamChallengeRewardBonusGRSI::GetScaledRewards(const Cohorts& cohorts) const {
    return RewardHelper::GetScaledCurrency(Reward, cohorts);
}

RowPointer<TeamChallengeRewardBonusGRSI> TeamChallengeRewardBonusesGSI::GetPositionReward(int stage, int rank) const {
    RowPointer<TeamChallengeRewardBonusGRSI> found;
    for (const auto& [key, row] : Values()) {
        if (rank == -1 || row->Stage != stage || row->DamageRank < rank) continue;
        if (!found || row->DamageRank < found->DamageRank) found = row;
    }
    // The default row has an empty Reward, so callers need no null check.
    return found ? found : std::make_shared<const TeamChallengeRewardBonusGRSI>();
}

}
