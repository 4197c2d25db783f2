/*
 * Finds an item's type by trying the id range of each type in the order of the enumeration, so the
 * first match wins if ranges overlap.
 */
#include "shared/rules/ItemHelper.h"

#include "base/core/Log.h"
#include "shared/data/Storage.h"
#include "shared/tables/ItemRangeGSI.h"

namespace tolvex {

ItemType ItemHelper::GetItemType(std::int16_t id) {
    for (const ItemType type : Enumeration::Values<ItemType>())
        if (IsItemType(id, type)) return type;
    Log::e("Can't find itemId " + std::to_string(id) + " in range", LogGroup::Items);
    return ItemType::Currency;
}

bool ItemHelper::IsItemType(std::int16_t id, ItemType type) {
    // Both ends belong to the range. A type without a range has no items.
    const auto range = Storage::GetGrid<ItemRangeGSI>()->Get(type);
    return range && id >= range->From && id <= range->To;
}

}
