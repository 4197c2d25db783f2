/*
 * Defines the groups that situations refer to through SituationGroupId, in a table with byte keys.
 */
#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

struct SituationGroupGRSI : GridRowStorageItem {
    DESCRIBED(SituationGroupGRSI)

    std::string NameEN;
};

class SituationGroupGSI : public ByteStaticGSI<StorageKeyType::SituationGroups, SituationGroupGRSI> {};

}
