#pragma once

#include <cstdint>

namespace tolvex {

// What the members of a gym have paid since the last look, and their number.
class MemberHelper {
public:
    struct Members {
        std::int32_t LastCalculation = 0; // in CustomDate seconds
        std::int32_t Stash = 0;
        std::int32_t Count = 0;
    };

    // At most once a minute; false when nothing changed. The modifiers are fractions that add up.
    static bool Calculate(std::uint8_t storageGymTypeId, Members& members, float vipModifier,
                          float gymCashGameEventIncrease, float managerPerksModifier);
};

class CollectableHelper {
public:
    // What a boosted collection pays. Throws when that is more than a count can hold.
    static std::int32_t GetBoostedGymCashAmount(std::int32_t gymStashAmount);
};

}
