#pragma once

#include "shared/enums/ItemType.h"

#include <cstdint>

namespace tolvex {

// An item's id tells its kind, by the table of item ranges.
class ItemHelper {
public:
    // An id in no range is logged, and counts as a currency.
    static ItemType GetItemType(std::int16_t id);
    static bool IsItemType(std::int16_t id, ItemType type);
};

}
