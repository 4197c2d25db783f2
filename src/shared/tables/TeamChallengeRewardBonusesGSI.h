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
};

class TeamChallengeRewardBonusesGSI
    : public IntStaticGSI<StorageKeyType::TeamChallengeRewardBonuses, TeamChallengeRewardBonusGRSI> {};

}
