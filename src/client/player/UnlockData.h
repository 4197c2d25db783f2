#pragma once

#include "base/core/CustomDate.h"
#include "shared/messages/Login.h"

namespace tolvex {

// Whether a feature is unlocked for the player, and since when.
struct UnlockData {
    bool IsUnlocked = false;
    std::int32_t UnlockedAt = 0; // server time

    UnlockData() = default;
    explicit UnlockData(const UserUnlocksDTO& record) : IsUnlocked(record.IsUnlocked), UnlockedAt(record.UnlockedAt) {}
    UnlockData(bool isUnlocked, DateTime unlockTime)
        : IsUnlocked(isUnlocked), UnlockedAt(CustomDate::ToCustomDate(unlockTime)) {}

    friend bool operator==(const UnlockData&, const UnlockData&) = default;
};

}
