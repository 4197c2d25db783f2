/*
 * Declares one price per CustomizationCategory, which may consist of several items.
 */
#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/CustomizationCategory.h"

namespace tolvex {

// The price of changing a part of a fighter's identity.
struct CustomizationCategoryCostGRSI : GridRowStorageItem {
    DESCRIBED(CustomizationCategoryCostGRSI)

    ItemIdCounts Price;
};

class CustomizationCategoryCostGSI : public EnumKeyGSI<StorageKeyType::CustomizationCategoryCost, CustomizationCategory,
                                                       CustomizationCategoryCostGRSI> {
    // Returns Beard for whatever text it is given. This is an ordinary category, not a neutral
    // value like the None used for chests.
    CustomizationCategory UnknownKey(std::string_view) const override { return CustomizationCategory::Beard; }
};

}
