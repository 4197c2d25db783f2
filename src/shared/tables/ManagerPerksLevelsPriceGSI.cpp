/*
 * Finds the row for a perk and level, and derives costs and bonuses from it or from the rows below
 * that level.
 */
#include "shared/tables/ManagerPerksLevelsPriceGSI.h"

#include "base/core/Errors.h"

namespace tolvex {

DESCRIBE(ManagerPerksLevelsPriceGRSI) {
    MEMBER(0, PerkId);
    MEMBER(1, Level);
    MEMBER(2, Bonus);
    MEMBER(3, CumulativeBonus);
    MEMBER(4, UpgradeCost);
}
GRID(ManagerPerksLevelsPriceGSI);

// Searches by the values in the rows, not by the row key; null when no row matches.
RowPointer<ManagerPerksLevelsPriceGRSI> ManagerPerksLevelsPriceGSI::FindLevel(int perk, int level) const {
    return First([&](const ManagerPerksLevelsPriceGRSI& row) { return row.PerkId == perk && row.Level == level; });
}

ItemIdCounts ManagerPerksLevelsPriceGSI::GetLevelUpgradeCost(int perk, int level) const {
    const auto row = FindLevel(perk, level);
    if (!row)
        throw OutOfRangeError("level", "Perk " + std::to_string(perk) + " has no level " + std::to_string(level) + ".");
    return row->UpgradeCost;
}

float ManagerPerksLevelsPriceGSI::GetLevelBonus(int perk, int level) const {
    const auto row = FindLevel(perk, level);
    // CumulativeBonus already contains the lower levels, so nothing is summed here.
    return row ? row->CumulativeBonus : 0;
}

// For level 3 this adds the UpgradeCost of levels 1 and 2, but not that of 3; an unknown perk
// gives an empty total.
ItemIdCounts ManagerPerksLevelsPriceGSI::GetTotalUpgradePrice(int perkId, int level) const {
    ItemIdCounts total;
    for (const auto& [key, row] : Values())
        if (row->PerkId == perkId && row->Level < level) ItemIdCountArrayExt::AddTo(total, row->UpgradeCost);
    return total;
}

}
