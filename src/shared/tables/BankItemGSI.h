#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

// A pack of currency that is sold for another currency.
struct BankItemGRSI : GridRowStorageItem {
    DESCRIBED(BankItemGRSI)

    std::string LocKey;
    bool IsActive = false;
    ItemIdCounts Resources; // what the player gets
    ItemIdCounts Price;     // what the player pays

    std::string Name() const { return Localise(LocKey, "Name"); }
    std::string Description() const { return Localise(LocKey, "Description"); }

    // Scales cash and prestige by the player's highest gym tier, which must exist.
    ItemIdCounts GetScaledResources(int maxGymTier) const;
};

class BankItemGSI : public ByteStaticGSI<StorageKeyType::BankItems, BankItemGRSI> {};

}
