#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// What a new player starts with. The key is the item.
struct DefaultCountableItemGRSI : GridRowStorageItem {
    DESCRIBED(DefaultCountableItemGRSI)

    std::int32_t Count = 0;
};

class DefaultCountableItemDGSI
    : public DynamicGSI<StorageKeyType::DefaultCountableItems, std::int16_t, DefaultCountableItemGRSI> {};

}
