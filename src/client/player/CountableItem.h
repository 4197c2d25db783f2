#pragma once

#include <cstdint>

namespace tolvex {

// How many of an item the player has.
struct CountableItem {
    std::int16_t ItemId = 0;
    std::int32_t Count = 0;
};

// An item that regenerates, with the server time of its count.
struct RegeneratingItem : CountableItem {
    std::int32_t RegeneratedAt = 0;
};

}
