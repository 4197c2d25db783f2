#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

// The boss of a stage.
struct TeamChallengeFightersGRSI : GridRowStorageItem {
    DESCRIBED(TeamChallengeFightersGRSI)

    std::int32_t Stage = 0;
    std::string LocKey;
    std::int32_t Discipline = 0;
    ItemIdCounts Reward; // for the kill

    std::string Description() const { return Localise(LocKey, "Description"); }
};

class TeamChallengeFightersGSI : public IntStaticGSI<StorageKeyType::TeamChallengeFighters, TeamChallengeFightersGRSI> {
};

}
