/*
 * Describes the rows of ability levels and looks up their cost and bonus. Both lookups go through
 * FindLevel, but a missing level is an error for the cost and a plain 0 for the bonus.
 */
#include "shared/tables/FighterAbilityLevelsGSI.h"

#include "shared/protocol/OperationException.h"

namespace tolvex {

DESCRIBE(FighterAbilityLevelsGRSI) {
    MEMBER(0, Level);
    MEMBER(1, AbilityId);
    MEMBER(2, Bonus);
    MEMBER(3, CumulativeBonus);
    MEMBER(4, UpgradeCost);
}
GRID(FighterAbilityLevelsGSI);

RowPointer<FighterAbilityLevelsGRSI> FighterAbilityLevelsGSI::FindLevel(int ability, int level) const {
    // Searches by the two members, not by the row's key; null if no row has both.
    return First([&](const FighterAbilityLevelsGRSI& row) { return row.AbilityId == ability && row.Level == level; });
}

ItemIdCounts FighterAbilityLevelsGSI::GetLevelUpgradeCost(int ability, int level) const {
    const auto row = FindLevel(ability, level);
    // An empty cost instead of the error would make a missing level look free.
    if (!row)
        throw OperationException("Fighter ability " + std::to_string(ability) + " does not have a level " +
                                     std::to_string(level),
                                 BaseErrorCode::InternalServerError);
    return row->UpgradeCost;
}

float FighterAbilityLevelsGSI::GetLevelBonus(int ability, int level) const {
    const auto row = FindLevel(ability, level);
    // Adding up this value over several levels would count the lower ones repeatedly.
    return row ? row->CumulativeBonus : 0;
}

}
