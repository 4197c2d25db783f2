#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// The key is the tier.
struct ManagerPerksTiersGRSI : GridRowStorageItem {
    DESCRIBED(ManagerPerksTiersGRSI)

    std::int16_t UnlockPoints = 0;
};

class ManagerPerksTiersGSI : public ByteStaticGSI<StorageKeyType::ManagerPerksTiers, ManagerPerksTiersGRSI> {
public:
    // Throws when there is no such tier.
    std::int16_t getUnlockPointsForTier(int tier) const;
};

}
