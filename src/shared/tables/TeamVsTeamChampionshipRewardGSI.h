/*
 * Declares an integer-keyed grid whose rows each pair a position with the items that it earns.
 */
#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

struct TeamVsTeamChampionshipRewardGRSI : GridRowStorageItem {
    DESCRIBED(TeamVsTeamChampionshipRewardGRSI)

    std::int32_t Position = 0;
    ItemIdCounts Rewards;
};

class TeamVsTeamChampionshipRewardGSI
    : public IntStaticGSI<StorageKeyType::TeamVsTeamChampionshipRewards, TeamVsTeamChampionshipRewardGRSI> {};

}
