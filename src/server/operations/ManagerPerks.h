#pragma once

#include "base/core/RandomGenerator.h"
#include "server/Player.h"
#include "shared/data/ItemIdCount.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/rules/ManagerPerksHelper.h"

#include <vector>

namespace tolvex::server {

struct Bonus;

struct ManagerPerksState {
    std::vector<ManagerPerkDTO> Perks; // those that he has
    DESCRIBED(ManagerPerksState)
};

namespace Perks {

PerkLevels LevelsOf(Player& player);
// A reward for a fight, with the cash that one of his perks adds and the prestige of another, and with what events add.
ItemIdCounts OnFightReward(Player& player, ManagerPerks perk, const ItemIdCounts& reward);
// What he gets on top of a chest with tickets or scrolls, when he is lucky.
ItemIdCounts LuckWith(Player& player, const ItemIdCounts& reward, RandomGenerator& random);
// What he does for his fighters while they fight.
std::vector<Bonus> InFight(Player& player, bool againstBoss);

}

}
