/*
 * Defines regions, which store only a localisation key and look their names up when asked.
 */
#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

struct RegionGRSI : GridRowStorageItem {
    DESCRIBED(RegionGRSI)

    std::string LocKey;

    std::string Name() const { return Localise(LocKey, "Name"); }
    /* Uses the same key and field as Name. */
    std::string NameEN() const { return LocaliseEN(LocKey, "Name"); }
};

class RegionGSI : public ByteStaticGSI<StorageKeyType::Regions, RegionGRSI> {};

}
