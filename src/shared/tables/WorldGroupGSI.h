#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// Worlds that share some features.
struct WorldGroupGRSI : GridRowStorageItem {
    DESCRIBED(WorldGroupGRSI)

    std::vector<std::int64_t> WorldIds;
};

class WorldGroupGSI : public IntStaticGSI<StorageKeyType::WorldGroups, WorldGroupGRSI> {};

}
