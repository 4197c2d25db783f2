/*
 * Declares chests, keyed by ChestType, with their rewards, price and claiming requirements.
 */
#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/ChestType.h"

namespace tolvex {

// A bundle of items.
struct ChestGRSI : GridRowStorageItem {
    DESCRIBED(ChestGRSI)

    ItemIdCounts RewardCountableItems;
    std::vector<std::int32_t> RewardCustomizationItems;
    ItemIdCounts Price;
    ItemIdCounts RequiredItemIdCount; // required to claim the chest
    bool OneTimeOnly = false;

    ItemIdCounts GetScaledRewards(const Cohorts& cohorts) const;
};

class ChestGSI : public EnumKeyGSI<StorageKeyType::Chests, ChestType, ChestGRSI> {
    // Returns None for whatever text it is given, so two different unknown names end up with the
    // same key.
    ChestType UnknownKey(std::string_view) const override { return ChestType::None; }
};

}
