#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// Worlds that share some features.
struct WorldGroupGRSI : GridRowStorageItem {
    DESCRIBED(WorldGroupGRSI)

    std::vector<std::int64_t> WorldIds;
};

class WorldGroupGSI : public IntStaticGSI<StorageKeyType::WorldGroups, WorldGroupGRSI> {
public:
    // 0 for a world without a group.
    std::int32_t WorldToWorldGroup(std::int64_t worldId) const;
    std::vector<std::int64_t> WorldToWorldGroupWorlds(std::int64_t worldId) const;
};

}
