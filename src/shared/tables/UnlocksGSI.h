#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// A feature that players can unlock.
struct UnlocksGRSI : GridRowStorageItem {
    DESCRIBED(UnlocksGRSI)

    std::string LocKey;
    bool Default = false; // unlocked from the start
    bool Hidden = false;

    std::string Name() const { return Localise(LocKey, "Name"); }

    void Override(const CohortOverrideGRSI& change);
};

class UnlocksGSI : public IntStaticGSI<StorageKeyType::Unlocks, UnlocksGRSI> {};

}
