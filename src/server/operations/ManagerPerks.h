#pragma once

#include "server/Player.h"
#include "shared/data/ItemIdCount.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/rules/ManagerPerksHelper.h"

#include <vector>

namespace tolvex::server {

struct ManagerPerksState {
    std::vector<ManagerPerkDTO> Perks; // those that he has
    DESCRIBED(ManagerPerksState)
};

namespace Perks {

PerkLevels LevelsOf(Player& player);
// A reward with the cash that one of his perks adds.
ItemIdCounts WithMoreCash(Player& player, ManagerPerks perk, const ItemIdCounts& reward);
// The same for fights, where events add cash or prestige as well.
ItemIdCounts OnFightReward(Player& player, ManagerPerks perk, const ItemIdCounts& reward);

}

}
