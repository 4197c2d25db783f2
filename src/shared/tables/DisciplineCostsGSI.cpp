/*
 * Lists the prices of discipline cards and finds the row for one rarity and level.
 */
#include "shared/tables/DisciplineCostsGSI.h"

namespace tolvex {

DESCRIBE(DisciplineCostsGRSI) {
    MEMBER(0, Rarity);
    MEMBER(1, Tier);
    MEMBER(2, PullCost);
    MEMBER(3, PullCostCredit);
    MEMBER(4, UpgradeCost);
    MEMBER(5, RecycleRewards);
    MEMBER(6, RerollCost);
    MEMBER(7, PullCost10TimesCredit);
    MEMBER(8, StoreBuyCost1);
    MEMBER(9, StoreBuyCost2);
}
GRID(DisciplineCostsGSI);

RowPointer<DisciplineCostsGRSI> DisciplineCostsGSI::Of(DisciplineRarity rarity, std::int32_t level) const {
    // Both columns together identify a row, and if two rows share them, the first one counts. The
    // cast is needed because the column stores the rarity as a plain number.
    return First([&](const DisciplineCostsGRSI& row) {
        return row.Rarity == static_cast<std::int32_t>(rarity) && row.Tier == level;
    });
}

}
