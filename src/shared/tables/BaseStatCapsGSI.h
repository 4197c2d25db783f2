/*
 * Holds a number of base stat points for each fighter level, which can differ by cohort.
 */
#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// The key is the fighter's level.
struct BaseStatCapsGRSI : GridRowStorageItem {
    DESCRIBED(BaseStatCapsGRSI)

    std::int32_t Points = 0;

    void Override(const CohortOverrideGRSI& change);
};

class BaseStatCapsGSI : public ByteStaticGSI<StorageKeyType::BaseStatCaps, BaseStatCapsGRSI> {};

}
