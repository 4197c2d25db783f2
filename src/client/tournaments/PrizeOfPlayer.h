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
    const float more = ManagerPerksHelper::GetPerkLevelModifier(CurrentManagerPerkLevels(), perk);
    return PlayerPerks::FightRewardDuringEvent(
        ItemIdCountArrayExt::MultiplyBy(row->GetScaledRewards(UserController::UserCohort().emptyCurrencyCohort),
                                        1 + more, CurrencyType::Cash),
        perk);
}

}
