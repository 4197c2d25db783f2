#pragma once

#include "base/core/CustomDate.h"
#include "client/device/assets/AssetEntry.h"
#include "client/player/UserCohort.h"
#include "client/player/UserController.h"
#include "shared/data/ItemIdCount.h"
#include "shared/rules/PlayerPerks.h"

namespace tolvex {

// The player's amount of a prize from the static data, including bonuses from a perk and events. Empty without a row.
template<class Row>
ItemIdCounts PrizeOfPlayer(const Row& row, ManagerPerks perk, DateTime when = CustomDate::ServerNow()) {
    if (!row) return {};
    return PlayerPerks{.Manager = CurrentManagerPerkLevels()}.OfFight(
        row->GetScaledRewards(UserController::UserCohort().OfServer()), perk, when);
}

}
