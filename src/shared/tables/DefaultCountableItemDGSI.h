#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// A new player's initial amount of an item. The key is the item.
struct DefaultCountableItemGRSI : GridRowStorageItem {
    DESCRIBED(DefaultCountableItemGRSI)

    std::int32_t Count = 0;

    void Override(const CohortOverrideGRSI& change);
};

class DefaultCountableItemDGSI
    : public DynamicGSI<StorageKeyType::DefaultCountableItems, std::int16_t, DefaultCountableItemGRSI> {
public:
    // The initial amount for a player of these cohorts.
    std::int32_t GetDefaultCountableItem(std::int16_t itemId, const Cohorts& cohorts) const;
};

}
