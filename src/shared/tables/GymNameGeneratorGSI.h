#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// A word for the names of generated gyms.
struct GymNameGeneratorGRSI : GridRowStorageItem {
    DESCRIBED(GymNameGeneratorGRSI)

    std::string Name;
};

class GymNameGeneratorGSI : public IntStaticGSI<StorageKeyType::GymNameGenerator, GymNameGeneratorGRSI> {};

}
