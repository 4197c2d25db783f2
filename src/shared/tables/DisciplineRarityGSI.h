/*
 * Declares card rarities with a localised name, a level limit and a drop rate. Both numbers are
 * doubles, so MaxLevel needs a conversion where an integer is expected.
 */
#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// The key is the DisciplineRarity.
struct DisciplineRarityGRSI : GridRowStorageItem {
    DESCRIBED(DisciplineRarityGRSI)

    std::string LocKey;
    double MaxLevel = 0; // an integer
    double DropRate = 0;

    std::string Name() const { return Localise(LocKey, "Name"); }
};

class DisciplineRarityGSI : public ByteStaticGSI<StorageKeyType::DisciplineRarities, DisciplineRarityGRSI> {};

}
