#include "shared/tables/ManagerPerksLevelsPriceGSI.h"

namespace tolvex {

DESCRIBE(ManagerPerksLevelsPriceGRSI) {
    d.Member(0, "PerkId", &ManagerPerksLevelsPriceGRSI::PerkId)
        .Member(1, "Level", &ManagerPerksLevelsPriceGRSI::Level)
        .Member(2, "Bonus", &ManagerPerksLevelsPriceGRSI::Bonus)
        .Member(3, "CumulativeBonus", &ManagerPerksLevelsPriceGRSI::CumulativeBonus)
        .Member(4, "UpgradeCost", &ManagerPerksLevelsPriceGRSI::UpgradeCost);
}
GRID(ManagerPerksLevelsPriceGSI);

}
