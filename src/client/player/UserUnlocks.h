#pragma once

#include "base/core/Event.h"
#include "base/core/ServerDateTime.h"
#include "client/player/UnlockData.h"
#include "shared/enums/Unlocks.h"
#include "shared/protocol/Record.h"

#include <map>
#include <optional>
#include <span>

namespace tolvex {

// The features that are unlocked for the player. The server decides; the client shows or hides features by this.
class UserUnlocks {
public:
    Event<> OnUnlocksUpdated;                                              // once after each update
    Event<Unlocks, bool /* isUnlocked */, bool /* changed */> OnUnlockSet; // for each feature that the server names
    Event<Unlocks, bool /* isUnlocked */> OnUnlockUpdated;                 // only for changes while playing

    // `isUpdate` is false for the first list of the account.
    void UpdateUnlocks(std::span<const Record<UserUnlocksDTO>> userFeatures, bool isUpdate);
    // The same with all unlocked features. This device may have missed that another one was locked again.
    void ReplaceUnlocks(std::span<const Record<UserUnlocksDTO>> unlocked);

    bool IsUnlocked(Unlocks feature) const;
    std::optional<ServerDateTime> GetUnlockedTime(Unlocks feature) const;

    // The first tier, and those above the last that has an unlock of its own, are always open.
    bool IsGymUnlocked(std::int32_t tier) const;
    // The tier below the first locked one; nothing when all are open.
    std::optional<std::int32_t> GetHighestGymTierUnlocked() const;
    // `None` for a tier that needs no unlock.
    static Unlocks GetGymUnlock(std::int32_t tier);

private:
    std::map<Unlocks, UnlockData> userFeatureUnlocks;
};

}
