#pragma once

#include "base/core/Event.h"
#include "shared/data/ItemIdCount.h"

#include <cstdint>

namespace tolvex {

// What each fighter's division in the league pays once a day.
class IDailyRewardService {
public:
    virtual ~IDailyRewardService() = default;

    virtual void GetAllDailyRewards() = 0;
    Event<> OnRewardsUpdated;

    // Of all fighters together; `onClaimed` hears what it was. Nobody is called when it fails.
    virtual void ClaimAll(const Delegate<const ItemIdCounts&>& onClaimed) = 0;

    virtual std::int32_t GetNextRewardTimeLeft() const = 0; // in seconds; not above 0 while nobody knows
    virtual ItemIdCounts GetFighterReward(std::int64_t fighterId) const = 0; // empty without one
    virtual bool HasUnClaimedReward() const = 0;
    // The same, also before they were asked for.
    virtual bool HasAnyUnclaimedRewards() const = 0;
};

}
