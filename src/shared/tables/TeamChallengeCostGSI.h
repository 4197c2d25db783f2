/*
 * Defines team challenge costs as single numbers, in a table with integer keys.
 */
#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

struct TeamChallengeCostGRSI : GridRowStorageItem {
    DESCRIBED(TeamChallengeCostGRSI)

    std::int32_t Cost = 0;
};

class TeamChallengeCostGSI : public IntStaticGSI<StorageKeyType::TeamChallengeCost, TeamChallengeCostGRSI> {};

}
