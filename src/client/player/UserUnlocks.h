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

// Which features are open to the player. The server decides; this answers those who show or hide something by it.
class UserUnlocks {
public:
    Event<> OnUnlocksUpdated;                                              // once after each update
    Event<Unlocks, bool /* isUnlocked */, bool /* changed */> OnUnlockSet; // for each feature that the server names
    Event<Unlocks, bool /* isUnlocked */> OnUnlockUpdated;                 // only for what changes while playing

    // `isUpdate` false: all that the account had when it was loaded.
    void UpdateUnlocks(std::span<const Record<UserUnlocksDTO>> userFeatures, bool isUpdate);

    bool IsUnlocked(Unlocks feature) const;
    std::optional<ServerDateTime> GetUnlockedTime(Unlocks feature) const;

    // The first tier, and those above the last that has an unlock of its own, are always open.
    bool IsGymUnlocked(std::int32_t tier) const;
    // The tier below the first one that is closed; nothing when all are open.
    std::optional<std::int32_t> GetHighestGymTierUnlocked() const;
    // `None` for a tier that needs no unlock.
    static Unlocks GetGymUnlock(std::int32_t tier);

private:
    std::map<Unlocks, UnlockData> userFeatureUnlocks;
};

}
