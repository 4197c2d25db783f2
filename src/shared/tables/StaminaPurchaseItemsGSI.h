/*
 * Defines stamina offers with an on/off switch, texts looked up by key, and two separate item
 * lists.
 */
#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

struct StaminaPurchaseItemsGRSI : GridRowStorageItem {
    DESCRIBED(StaminaPurchaseItemsGRSI)

    std::string LocKey;
    bool IsActive = false;
    /* Item lists, so an offer can hold several kinds of items; likewise the price. */
    ItemIdCounts Resources;
    ItemIdCounts Price;

    std::string Name() const { return Localise(LocKey, "Name"); }
    std::string Description() const { return Localise(LocKey, "Description"); }
};

class StaminaPurchaseItemsGSI : public ByteStaticGSI<StorageKeyType::StaminaPurchaseItems, StaminaPurchaseItemsGRSI> {};

}
