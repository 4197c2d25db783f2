#include "shared/tables/FighterAbilityLevelsGSI.h"

namespace tolvex {

DESCRIBE(FighterAbilityLevelsGRSI) {
    d.Member(0, "Level", &FighterAbilityLevelsGRSI::Level)
        .Member(1, "AbilityId", &FighterAbilityLevelsGRSI::AbilityId)
        .Member(2, "Bonus", &FighterAbilityLevelsGRSI::Bonus)
        .Member(3, "CumulativeBonus", &FighterAbilityLevelsGRSI::CumulativeBonus)
        .Member(4, "UpgradeCost", &FighterAbilityLevelsGRSI::UpgradeCost);
}
GRID(FighterAbilityLevelsGSI);

}
