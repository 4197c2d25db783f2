#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

// What the places by damage earn against a stage's boss.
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
    // The row that covers a place by damage; an empty one beyond the last, and for -1, who has no place.
    RowPointer<TeamChallengeRewardBonusGRSI> GetPositionReward(int stage, int rank) const;
};

}
