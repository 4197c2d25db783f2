#pragma once

#include <cstdint>

namespace tolvex {

// How many of an item the player has.
struct CountableItem {
    std::int16_t ItemId = 0;
    std::int32_t Count = 0;
};

// One that grows by itself, from what it was at that server time.
struct RegeneratingItem : CountableItem {
    std::int32_t RegeneratedAt = 0;
};

}
