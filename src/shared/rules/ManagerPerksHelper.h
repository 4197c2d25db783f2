#pragma once

#include "shared/enums/ManagerPerks.h"

#include <map>

namespace tolvex {

// The levels of the perks that a player has bought.
using PerkLevels = std::map<ManagerPerks, std::int32_t>;

class ManagerPerksHelper {
public:
    // What a perk adds at the player's level; the default when he does not have it.
    static float GetPerkLevelModifier(const PerkLevels& levels, ManagerPerks perk, float defaultValue = 0);
};

}
