#include "shared/tables/DisciplineCostsGSI.h"

namespace tolvex {

DESCRIBE(DisciplineCostsGRSI) {
    d.Member(0, "Rarity", &DisciplineCostsGRSI::Rarity)
        .Member(1, "Tier", &DisciplineCostsGRSI::Tier)
        .Member(2, "PullCost", &DisciplineCostsGRSI::PullCost)
        .Member(3, "PullCostCredit", &DisciplineCostsGRSI::PullCostCredit)
        .Member(4, "UpgradeCost", &DisciplineCostsGRSI::UpgradeCost)
        .Member(5, "RecycleRewards", &DisciplineCostsGRSI::RecycleRewards)
        .Member(6, "RerollCost", &DisciplineCostsGRSI::RerollCost)
        .Member(7, "PullCost10TimesCredit", &DisciplineCostsGRSI::PullCost10TimesCredit)
        .Member(8, "StoreBuyCost1", &DisciplineCostsGRSI::StoreBuyCost1)
        .Member(9, "StoreBuyCost2", &DisciplineCostsGRSI::StoreBuyCost2);
}
GRID(DisciplineCostsGSI);

RowPointer<DisciplineCostsGRSI> DisciplineCostsGSI::Of(DisciplineRarity rarity, std::int32_t level) const {
    return First([&](const DisciplineCostsGRSI& row) {
        return row.Rarity == static_cast<std::int32_t>(rarity) && row.Tier == level;
    });
}

}
