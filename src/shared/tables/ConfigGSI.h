#pragma once

#include "shared/data/GridKinds.h"
#include "shared/enums/ConfigTypes.h"

namespace tolvex {

struct ConfigGRSI : GridRowStorageItem {
    DESCRIBED(ConfigGRSI)

    float Value = 0; // also used as a flag: any value except 0 is true
    std::string StringValue;

    void Override(const CohortOverrideGRSI& change);
};

class ConfigGSI : public EnumKeyGSI<StorageKeyType::Configs, ConfigTypes, ConfigGRSI, 2> {};

}
