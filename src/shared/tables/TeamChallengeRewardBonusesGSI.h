#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

// The rewards for the damage ranking against a stage's boss.
struct TeamChallengeRewardBonusGRSI : GridRowStorageItem {
    DESCRIBED(TeamChallengeRewardBonusGRSI)

    std::int32_t Stage = 0;
    std::int32_t DamageRank = 0;
    ItemIdCounts Reward;

    ItemIdCounts GetScaledRewards(const Cohorts& cohorts) const;
};

class TeamChallengeRewardBonusesGSI
    : public IntStaticGSI<StorageKeyType::TeamChallengeRewardBonuses, TeamChallengeRewardBonusGRSI> {
public:
    // The row for a damage rank; an empty row beyond the last one, and for -1, which means no rank.
    RowPointer<TeamChallengeRewardBonusGRSI> GetPositionReward(int stage, int rank) const;
};

}
