/*
 * Declares the gladiator store's items: a row sets a cost against the resources of one purchase
 * and limits the number of purchases.
 */
#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

struct GladiatorStoreItemGRSI : GridRowStorageItem {
    DESCRIBED(GladiatorStoreItemGRSI)

    std::int32_t Cost = 0;
    ItemIdCounts Resources;    // of one purchase
    std::int32_t MaxCount = 0; // maximum number of purchases
};

class GladiatorStoreItemGSI : public IntStaticGSI<StorageKeyType::GladiatorStoreItems, GladiatorStoreItemGRSI> {};

}
