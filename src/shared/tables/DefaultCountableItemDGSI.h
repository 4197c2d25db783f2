#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// What a new player starts with. The key is the item.
struct DefaultCountableItemGRSI : GridRowStorageItem {
    DESCRIBED(DefaultCountableItemGRSI)

    std::int32_t Count = 0;

    void Override(const CohortOverrideGRSI& change);
};

class DefaultCountableItemDGSI
    : public DynamicGSI<StorageKeyType::DefaultCountableItems, std::int16_t, DefaultCountableItemGRSI> {
public:
    // What a player of these cohorts starts with.
    std::int32_t GetDefaultCountableItem(std::int16_t itemId, const Cohorts& cohorts) const;
};

}
