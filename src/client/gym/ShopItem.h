#pragma once

#include "shared/tables/ItemGSI.h"

#include <vector>

namespace tolvex {

// An item in the gym shop, which sells only the first tier. Higher tiers are upgrades.
struct ShopItem {
    std::int16_t ItemID = 0;
    RowPointer<ItemGRSI> Row;

    // In display order: usable items first, then by price.
    static std::vector<ShopItem> Offered(ItemCategory category);

    // Rings need a gym of a certain tier.
    static bool IsEquipmentLocked(const ItemGRSI& item);
    static int RingTier();
    // Counts all tiers of this item.
    static int CountOwned(const ItemGRSI& item);
    // Limit per item. Decorations have no limit.
    static int MostOwned();
    static bool CanOwnMore(const ItemGRSI& item) { return item.IsDecoration || CountOwned(item) < MostOwned(); }
};

}
