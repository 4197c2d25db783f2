#pragma once

#include "base/core/Event.h"
#include "shared/data/ItemIdCount.h"

#include <cstdint>

namespace tolvex {

// The daily rewards for the league divisions of the player's fighters.
class IDailyRewardService {
public:
    virtual ~IDailyRewardService() = default;

    virtual void GetAllDailyRewards() = 0;
    Event<> OnRewardsUpdated;

    // Claims the rewards of all fighters; `onClaimed` receives the total. It isn't called after a failure.
    virtual void ClaimAll(const Delegate<const ItemIdCounts&>& onClaimed) = 0;

    virtual std::int32_t GetNextRewardTimeLeft() const = 0;                  // in seconds; 0 or less while unknown
    virtual ItemIdCounts GetFighterReward(std::int64_t fighterId) const = 0; // empty without a reward
    virtual bool HasUnClaimedReward() const = 0;
    // Also works before the rewards are loaded.
    virtual bool HasAnyUnclaimedRewards() const = 0;
};

}
