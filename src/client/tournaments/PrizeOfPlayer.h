#pragma once

#include "client/device/assets/AssetEntry.h"
#include "client/player/UserCohort.h"
#include "client/player/UserController.h"
#include "shared/data/ItemIdCount.h"
#include "shared/rules/ManagerPerksHelper.h"

namespace tolvex {

// A prize of the static data as this player gets it, with the cash that one of his perks adds. Nothing without a row.
template<class Row>
ItemIdCounts PrizeOfPlayer(const Row& row, ManagerPerks perk) {
    if (!row) return {};
    return ItemIdCountArrayExt::MultiplyBy(
        row->GetScaledRewards(UserController::UserCohort().emptyCurrencyCohort),
        1 + ManagerPerksHelper::GetPerkLevelModifier(CurrentManagerPerkLevels(), perk), CurrencyType::Cash);
}

}
