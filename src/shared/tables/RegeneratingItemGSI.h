/*
 * Defines items that refill over time, building on the base item row and table, which is bound to
 * the Regenerating item type.
 */
#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

// An item whose amount refills over time.
struct RegeneratingItemGRSI : BaseItemGRSI {
    DESCRIBED(RegeneratingItemGRSI)

    std::int16_t RecoveryTimeInMinutes = 0;
    ItemIdCounts PriceInCountableItems;
    // One byte, so 255 at most.
    std::uint8_t MaxValue = 0;
};

class RegeneratingItemGSI
    : public BaseItemGSI<StorageKeyType::RegeneratingItems, ItemType::Regenerating, RegeneratingItemGRSI> {};

}
