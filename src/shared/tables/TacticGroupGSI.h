/*
 * Defines the groups that tactics refer to by TacticGroupId, with names looked up by key.
 */
#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

struct TacticGroupGRSI : GridRowStorageItem {
    DESCRIBED(TacticGroupGRSI)

    std::string LocKey;

    std::string Name() const { return Localise(LocKey, "Name"); }
};

class TacticGroupGSI : public ByteStaticGSI<StorageKeyType::TacticsGroup, TacticGroupGRSI> {};

}
