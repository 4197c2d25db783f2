/*
 * Declares conditions, whose Name is a stored column and not a localised text.
 */
#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

struct ConditionGRSI : GridRowStorageItem {
    DESCRIBED(ConditionGRSI)

    std::string Name;
};

class ConditionGSI : public ByteStaticGSI<StorageKeyType::Conditions, ConditionGRSI> {};

}
