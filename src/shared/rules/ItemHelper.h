#pragma once

#include "shared/enums/ItemType.h"

namespace tolvex {

// The kind of an item follows from the range in which its id lies.
class ItemHelper {
public:
    // An id outside all ranges is logged, and counts as a currency.
    static ItemType GetItemType(std::int16_t id);
    static bool IsItemType(std::int16_t id, ItemType type);
};

}
