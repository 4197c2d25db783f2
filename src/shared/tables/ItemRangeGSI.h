#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// The id range of an item type, including both ends.
struct ItemRangeGRSI : GridRowStorageItem {
    DESCRIBED(ItemRangeGRSI)

    std::int16_t From = 0;
    std::int16_t To = 0;

    int Count() const { return To - From + 1; }
};

class ItemRangeGSI : public EnumKeyGSI<StorageKeyType::ItemRanges, ItemType, ItemRangeGRSI> {
    ItemType UnknownKey(std::string_view text) const override;
};

}
