/*
 * Defines skin types, which carry only a switch that is off by default.
 */
#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

struct SkinTypeGRSI : GridRowStorageItem {
    DESCRIBED(SkinTypeGRSI)

    bool Enabled = false;
};

class SkinTypeGSI : public ByteStaticGSI<StorageKeyType::SkinTypes, SkinTypeGRSI> {};

}
