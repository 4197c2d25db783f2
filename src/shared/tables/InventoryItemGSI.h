/*
 * Declares the rows for items of type Inventory, with a price in countable items, and the table
 * that holds them.
 */
#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/InventoryItemType.h"

namespace tolvex {

struct InventoryItemGRSI : BaseItemGRSI {
    DESCRIBED(InventoryItemGRSI)

    ItemIdCounts PriceInCountableItems;
    InventoryItemType Type{};
    double Value = 0;
};

class InventoryItemGSI : public BaseItemGSI<StorageKeyType::InventoryItems, ItemType::Inventory, InventoryItemGRSI> {};

}
