/*
 * Defines move outcomes, whose English name is stored directly instead of through LocKey.
 */
#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

struct MoveOutcomeTypeGRSI : GridRowStorageItem {
    DESCRIBED(MoveOutcomeTypeGRSI)

    std::string NameEN;
};

class MoveOutcomeTypeGSI : public ByteStaticGSI<StorageKeyType::MoveOutcomeTypes, MoveOutcomeTypeGRSI> {};

}
