#pragma once

#include "client/device/assets/AssetEntry.h"
#include "client/player/UserCohort.h"
#include "client/player/UserController.h"
#include "shared/data/ItemIdCount.h"
#include "shared/rules/PlayerPerks.h"

namespace tolvex {

// A prize of the static data as this player gets it, with what one of his perks and events add. Nothing without a row.
template<class Row>
ItemIdCounts PrizeOfPlayer(const Row& row, ManagerPerks perk) {
    if (!row) return {};
    return PlayerPerks{.Manager = CurrentManagerPerkLevels()}.OfFight(
        row->GetScaledRewards(UserController::UserCohort().OfServer()), perk);
}

}
