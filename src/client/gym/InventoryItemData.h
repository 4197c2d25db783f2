#pragma once

#include "base/core/Enumeration.h"
#include "client/gym/GymBoughtItem.h"

#include <functional>
#include <vector>

namespace tolvex {

ENUMERATION(InventoryItemCategory, std::int32_t, None = 0, GymEquipment = 1, FightEquipment = 2, Rings = 3, Misc = 4,
            EliteEquipments = 5);

// All that the player has in store of one item, the one first that is being upgraded.
struct InventoryItemData {
    std::int16_t StorageID = 0;
    std::vector<GymItemPointer> Items;

    // What is in store of a category, `None` for all. Without one, what was bought last comes first, and else families
    // stand together, the lowest tier first. `wanted`, a row of the table of items, stands before all others.
    static std::vector<InventoryItemData> InStore(InventoryItemCategory category,
                                                  const std::function<bool(const GymBoughtItem&)>& stands,
                                                  std::int16_t wanted = 0);
};

}
