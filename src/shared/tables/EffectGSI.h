/*
 * Declares a table of effects whose rows carry just a name.
 */
#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

struct EffectGRSI : GridRowStorageItem {
    DESCRIBED(EffectGRSI)

    std::string Name;
};

class EffectGSI : public ByteStaticGSI<StorageKeyType::Effects, EffectGRSI> {};

}
