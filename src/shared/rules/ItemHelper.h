#pragma once

#include "shared/enums/ItemType.h"

namespace tolvex {

// The id range of an item determines its type.
class ItemHelper {
public:
    // An id outside all ranges is logged and treated as a currency.
    static ItemType GetItemType(std::int16_t id);
    static bool IsItemType(std::int16_t id, ItemType type);
};

}
