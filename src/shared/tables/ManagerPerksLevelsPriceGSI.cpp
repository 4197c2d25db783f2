#include "shared/tables/ManagerPerksLevelsPriceGSI.h"

#include "base/core/Errors.h"

namespace tolvex {

DESCRIBE(ManagerPerksLevelsPriceGRSI) {
    d.Member(0, "PerkId", &ManagerPerksLevelsPriceGRSI::PerkId)
        .Member(1, "Level", &ManagerPerksLevelsPriceGRSI::Level)
        .Member(2, "Bonus", &ManagerPerksLevelsPriceGRSI::Bonus)
        .Member(3, "CumulativeBonus", &ManagerPerksLevelsPriceGRSI::CumulativeBonus)
        .Member(4, "UpgradeCost", &ManagerPerksLevelsPriceGRSI::UpgradeCost);
}
GRID(ManagerPerksLevelsPriceGSI);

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
    return row ? row->CumulativeBonus : 0;
}

ItemIdCounts ManagerPerksLevelsPriceGSI::GetTotalUpgradePrice(int perkId, int level) const {
    ItemIdCounts total;
    for (const auto& [key, row] : Values())
        if (row->PerkId == perkId && row->Level < level) ItemIdCountArrayExt::AddTo(total, row->UpgradeCost);
    return total;
}

}
