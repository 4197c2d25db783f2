/*
 * Finds how long a card is blocked, by taking the row for the fighter's level and then the column
 * for the card's rarity.
 */
#include "shared/tables/DisciplineCooldownGSI.h"

namespace tolvex {

DESCRIBE(DisciplineCooldownGRSI) {
    MEMBER(0, Id);
    MEMBER(1, FighterLevel);
    MEMBER(2, CooldownCommon);
    MEMBER(3, CooldownEpic);
    MEMBER(4, CooldownLegendary);
}
GRID(DisciplineCooldownGSI);

std::int32_t DisciplineCooldownGSI::GetDisciplineCooldown(DisciplineRarity rarity, std::uint8_t fighterLevel) const {
    RowPointer<DisciplineCooldownGRSI> applicable;
    // Keeps the highest level that the fighter has reached, whatever the row order: with rows for
    // 1, 10 and 20, level 15 uses the row for 10. Of rows with equal levels the first one stays.
    for (const auto& [key, row] : Values())
        if (row->FighterLevel <= fighterLevel && (!applicable || row->FighterLevel > applicable->FighterLevel))
            applicable = row;
    if (!applicable) return 0;
    switch (rarity) {
    case DisciplineRarity::Common:
        return applicable->CooldownCommon;
    case DisciplineRarity::Epic:
        return applicable->CooldownEpic;
    case DisciplineRarity::Legendary:
        return applicable->CooldownLegendary;
    }
    // Reached only for a rarity value outside the three cases.
    return 0;
}

}
