/*
 * Declares the table of gender groups, in which NameEN is the key for the localised name.
 */
#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

struct GenderGroupGRSI : GridRowStorageItem {
    DESCRIBED(GenderGroupGRSI)

    std::string NameEN;
    bool IsMale = false;

    std::string Name() const { return Localise(NameEN, "Name"); }
};

class GenderGroupGSI : public ByteStaticGSI<StorageKeyType::GenderGroup, GenderGroupGRSI> {};

}
