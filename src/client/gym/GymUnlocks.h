#pragma once

#include "base/core/Trackable.h"

#include <cstdint>
#include <optional>
#include <vector>

namespace tolvex {

// How much nearer a gym has come that the player does not own yet.
struct GymProgress {
    std::int32_t before = 0;
    std::int32_t now = 0;
    std::uint8_t gym = 0;
};

// Tells the player, whenever he has become more popular, how near the next gym is, and which ones he can have now.
class GymUnlocks : public Trackable {
public:
    // By the popularity that they ask for, in the order of the shop.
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
