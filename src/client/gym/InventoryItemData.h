#pragma once

#include "base/core/Enumeration.h"
#include "client/gym/GymBoughtItem.h"

#include <vector>

namespace tolvex {

ENUMERATION(InventoryItemCategory, std::int32_t, None = 0, GymEquipment = 1, FightEquipment = 2, Rings = 3, Misc = 4,
            EliteEquipments = 5);

// A line of the gym's inventory: all that the player owns of one item.
class InventoryItemData {
public:
    std::vector<std::int64_t> BoughtIDs;
    std::int16_t StorageID = 0;
    InventoryItemCategory Category{};

    // Those that do not stand in the gym.
    std::size_t GetAvailableCount() const;
    bool HasAnythingAvailable() const { return GetAvailableCount() > 0; }
    // Equipment that cannot be upgraded any further.
    std::vector<std::int64_t> GetEliteItems() const;
    // `None` matches every line.
    bool MatchesCategory(InventoryItemCategory category) const {
        return category == InventoryItemCategory::None || category == Category;
    }
    // One that could be placed; what is being upgraded comes first. Null when there is none.
    GymItemPointer GetFirstGymBoughtItem() const;
};

}
