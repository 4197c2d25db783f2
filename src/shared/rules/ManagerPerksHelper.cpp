/*
 * Looks up the bonus for a bought perk's level; a perk that isn't bought and a level without a
 * table row both give the default.
 */
#include "shared/rules/ManagerPerksHelper.h"

#include "shared/data/Storage.h"
#include "shared/tables/ManagerPerksLevelsPriceGSI.h"

namespace tolvex {

float ManagerPerksHelper::GetPerkLevelModifier(const PerkLevels& levels, ManagerPerks perk, float defaultValue) {
    const auto level = levels.find(perk);
    if (level == levels.end()) return defaultValue;

    const auto row = Storage::GetGrid<ManagerPerksLevelsPriceGSI>()->FindLevel(static_cast<int>(perk), level->second);
    return row ? row->CumulativeBonus : defaultValue;
}

}
