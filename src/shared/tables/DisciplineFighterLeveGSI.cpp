/*
 * Determines how many cards a fighter can equip at a level and lets cohorts override both the
 * level and the count of a row.
 */
#include "shared/tables/DisciplineFighterLeveGSI.h"

#include "shared/tables/CohortOverrideGSI.h"

namespace tolvex {

DESCRIBE(DisciplineFighterLevelGRSI) {
    MEMBER(0, FighterLevel);
    MEMBER(1, DisciplineSlotCount);
}
GRID(DisciplineFighterLeveGSI);

std::int32_t DisciplineFighterLeveGSI::SlotsAt(std::int32_t fighterLevel) const {
    RowPointer<DisciplineFighterLevelGRSI> reached;
    // The highest level reached decides: with rows for 5 and 10, level 9 uses the row for 5, and
    // level 4 gets 0 slots. Of rows with equal levels the last one counts.
    for (const auto& [key, row] : Values())
        if (row->FighterLevel <= fighterLevel && (!reached || row->FighterLevel >= reached->FighterLevel))
            reached = row;
    return reached ? reached->DisciplineSlotCount : 0;
}

void DisciplineFighterLevelGRSI::Override(const CohortOverrideGRSI& change) {
    if (change.Property == "FighterLevel") FighterLevel = change.IntValue();
    if (change.Property == "DisciplineSlotCount") DisciplineSlotCount = change.IntValue();
}

}
