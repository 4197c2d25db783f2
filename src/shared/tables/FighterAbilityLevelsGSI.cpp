#include "shared/tables/FighterAbilityLevelsGSI.h"

#include "shared/protocol/OperationException.h"

namespace tolvex {

DESCRIBE(FighterAbilityLevelsGRSI) {
    d.Member(0, "Level", &FighterAbilityLevelsGRSI::Level)
        .Member(1, "AbilityId", &FighterAbilityLevelsGRSI::AbilityId)
        .Member(2, "Bonus", &FighterAbilityLevelsGRSI::Bonus)
        .Member(3, "CumulativeBonus", &FighterAbilityLevelsGRSI::CumulativeBonus)
        .Member(4, "UpgradeCost", &FighterAbilityLevelsGRSI::UpgradeCost);
}
GRID(FighterAbilityLevelsGSI);

RowPointer<FighterAbilityLevelsGRSI> FighterAbilityLevelsGSI::FindLevel(int ability, int level) const {
    return First([&](const FighterAbilityLevelsGRSI& row) { return row.AbilityId == ability && row.Level == level; });
}

ItemIdCounts FighterAbilityLevelsGSI::GetLevelUpgradeCost(int ability, int level) const {
    const auto row = FindLevel(ability, level);
    if (!row)
        throw OperationException("Fighter ability " + std::to_string(ability) + " does not have a level " +
                                     std::to_string(level),
                                 BaseErrorCode::InternalServerError);
    return row->UpgradeCost;
}

float FighterAbilityLevelsGSI::GetLevelBonus(int ability, int level) const {
    const auto row = FindLevel(ability, level);
    return row ? row->CumulativeBonus : 0;
}

}
