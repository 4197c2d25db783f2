#pragma once

#include <cstdint>

namespace tolvex {

// The subject of an item's page: an item for sale, or one that the player owns.
struct ShownItem {
    std::int16_t ItemID = 0;
    bool ViewedInShop = true;
};

}
