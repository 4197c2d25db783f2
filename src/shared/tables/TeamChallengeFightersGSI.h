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
    ItemIdCounts Reward; // for the kill

    std::string Description() const { return Localise(LocKey, "Description"); }

    // Each place's reward by the part of the boss's health that the player took; with a killed boss his own reward
    // comes on top. A VIP bonus, where there is one, raises both.
    ItemIdCounts GetReward(double bossMaxHealth, double bossRemainingHealth, int rank,
                           const RowPointer<VipLevelRewardGRSI>& vipBonus, const Cohorts& cohorts) const;
    ItemIdCounts GetDamageReward(double bossMaxHealth, double bossRemainingHealth, int rank,
                                 const Cohorts& cohorts) const;
    ItemIdCounts GetScaledRewards(const Cohorts& cohorts) const;
};

class TeamChallengeFightersGSI : public IntStaticGSI<StorageKeyType::TeamChallengeFighters, TeamChallengeFightersGRSI> {
};

}
