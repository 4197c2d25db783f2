#pragma once

#include <cstdint>

namespace tolvex {

// The number of a gym's members, and their payments since the last calculation.
class MemberHelper {
public:
    struct Members {
        std::int32_t LastCalculation = 0; // in CustomDate seconds
        std::int32_t Stash = 0;
        std::int32_t Count = 0;
    };

    // Calculates at most once a minute; false when nothing changed. The modifiers are fractions that are added up.
    static bool Calculate(std::uint8_t storageGymTypeId, Members& members, float vipModifier,
                          float gymCashGameEventIncrease, float managerPerksModifier);
};

class CollectableHelper {
public:
    // The amount of a boosted collection. Throws when it is too large for a count.
    static std::int32_t GetBoostedGymCashAmount(std::int32_t gymStashAmount);
};

}
