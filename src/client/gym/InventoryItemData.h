#pragma once

#include "base/core/Enumeration.h"
#include "client/gym/GymBoughtItem.h"

#include <functional>
#include <vector>

namespace tolvex {

ENUMERATION(InventoryItemCategory, std::int32_t, None = 0, GymEquipment = 1, FightEquipment = 2, Rings = 3, Misc = 4,
            EliteEquipments = 5);

// All stored items of one type. One that is being upgraded comes first.
struct InventoryItemData {
    std::int16_t StorageID = 0;
    std::vector<GymItemPointer> Items;

    // Stored items of a category; `None` for all. Without a category, the latest purchases come first; otherwise items
    // are grouped by family, lowest tier first. `wanted`, a row of the item table, always comes first, whatever its
    // category.
    static std::vector<InventoryItemData> InStore(InventoryItemCategory category,
                                                  const std::function<bool(const GymBoughtItem&)>& stands,
                                                  std::int16_t wanted = 0);
};

}
