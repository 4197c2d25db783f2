#include "shared/tables/DisciplineFighterLeveGSI.h"

#include "shared/tables/CohortOverrideGSI.h"

namespace tolvex {

DESCRIBE(DisciplineFighterLevelGRSI) {
    d.Member(0, "FighterLevel", &DisciplineFighterLevelGRSI::FighterLevel)
        .Member(1, "DisciplineSlotCount", &DisciplineFighterLevelGRSI::DisciplineSlotCount);
}
GRID(DisciplineFighterLeveGSI);

void DisciplineFighterLevelGRSI::Override(const CohortOverrideGRSI& change) {
    if (change.Property == "FighterLevel") FighterLevel = change.IntValue();
    if (change.Property == "DisciplineSlotCount") DisciplineSlotCount = change.IntValue();
}

}
