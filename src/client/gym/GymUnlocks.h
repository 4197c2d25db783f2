#pragma once

#include "base/core/Trackable.h"

#include <cstdint>
#include <optional>
#include <vector>

namespace tolvex {

// Progress towards a gym that the player doesn't own yet.
struct GymProgress {
    std::int32_t before = 0;
    std::int32_t now = 0;
    std::uint8_t gym = 0;
};

// After each gain of popularity, shows the progress towards the next gym and all newly unlocked ones.
class GymUnlocks : public Trackable {
public:
    // By required popularity, in the shop's order.
    static std::optional<std::uint8_t> GetFirstGymTierToUnlock(std::int32_t popularityBefore);
    static std::vector<std::uint8_t> GetAllGymTiersUnlocked(std::int32_t popularityBefore);

    void Follow();

private:
    void QueueGymUnlockProgressPopUp(std::int64_t popularityBefore);
    void ShowProgress(std::int32_t popularityBefore);
    void ShowUnlocked(std::int32_t popularityBefore);
    void Interrupt();

    bool isInterrupted = false;
};

}
