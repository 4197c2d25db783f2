#pragma once

#include "shared/tables/ItemGSI.h"

#include <vector>

namespace tolvex {

// What the gym's shop sells: the first tier of everything. Higher ones are upgrades.
struct ShopItem {
    std::int16_t ItemID = 0;
    RowPointer<ItemGRSI> Row;

    // In the order of its screen: first what the player could use, then by price.
    static std::vector<ShopItem> Offered(ItemCategory category);

    // Rings need a good gym.
    static bool IsEquipmentLocked(const ItemGRSI& item);
    static int RingTier();
    // Of this thing, in any tier.
    static int CountOwned(const ItemGRSI& item);
    // Nobody needs a tenth treadmill. Decorations have no limit.
    static int MostOwned();
    static bool CanOwnMore(const ItemGRSI& item) { return item.IsDecoration || CountOwned(item) < MostOwned(); }
};

}
