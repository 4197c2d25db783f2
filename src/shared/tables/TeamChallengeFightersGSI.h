#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

struct VipLevelRewardGRSI;

// The boss of a stage.
struct TeamChallengeFightersGRSI : GridRowStorageItem {
    DESCRIBED(TeamChallengeFightersGRSI)

    std::int32_t Stage = 0;
    std::string LocKey;
    std::int32_t Discipline = 0;
    ItemIdCounts Reward; // for defeating the boss

    std::string Description() const { return Localise(LocKey, "Description"); }

    // The reward for a place, in proportion to the damage that the boss has taken; for a defeated boss, its own reward
    // is added. A VIP bonus increases both, whatever the items. The game pays by the rule of
    // TeamChallengeHelper::GetReward instead: there, the bonus increases only the coins.
    ItemIdCounts GetReward(double bossMaxHealth, double bossRemainingHealth, int rank,
                           const RowPointer<VipLevelRewardGRSI>& vipBonus, const Cohorts& cohorts) const;
    ItemIdCounts GetDamageReward(double bossMaxHealth, double bossRemainingHealth, int rank,
                                 const Cohorts& cohorts) const;
    ItemIdCounts GetScaledRewards(const Cohorts& cohorts) const;
};

class TeamChallengeFightersGSI : public IntStaticGSI<StorageKeyType::TeamChallengeFighters, TeamChallengeFightersGRSI> {
};

}
