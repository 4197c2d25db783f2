#pragma once

#include "shared/enums/ManagerPerks.h"

#include <map>

namespace tolvex {

// The levels of the perks that the player has bought.
using PerkLevels = std::map<ManagerPerks, std::int32_t>;

class ManagerPerksHelper {
public:
    // The bonus of a perk at the player's level; the default if the player doesn't have it.
    static float GetPerkLevelModifier(const PerkLevels& levels, ManagerPerks perk, float defaultValue = 0);
};

}
