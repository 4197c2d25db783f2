#pragma once

#include "base/core/RandomGenerator.h"
#include "server/foundation/Player.h"
#include "shared/data/ItemIdCount.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/rules/ManagerPerksHelper.h"

#include <vector>

namespace tolvex::server {

struct Bonus;

struct ManagerPerksState {
    std::vector<ManagerPerkDTO> Perks; // unlocked perks
    DESCRIBED(ManagerPerksState)
};

namespace Perks {

PerkLevels LevelsOf(Player& player);
// Adds the cash and prestige bonuses of the player's perks and of events to a fight reward.
ItemIdCounts OnFightReward(Player& player, ManagerPerks perk, const ItemIdCounts& reward);
// Extra items that a perk may add to a chest with tickets or scrolls.
ItemIdCounts LuckWith(Player& player, const ItemIdCounts& reward, RandomGenerator& random);
// The bonuses that the player's perks give to their fighters.
std::vector<Bonus> InFight(Player& player, bool againstBoss);

}

}
