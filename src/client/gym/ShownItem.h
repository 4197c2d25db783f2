#pragma once

#include <cstdint>

namespace tolvex {

// What the page of an item is about: one of the table, for sale, or one that the player has.
struct ShownItem {
    std::int16_t ItemID = 0;
    bool ViewedInShop = true;
};

}
