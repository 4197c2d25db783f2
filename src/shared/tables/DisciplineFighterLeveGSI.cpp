#include "shared/tables/DisciplineFighterLeveGSI.h"

namespace tolvex {

DESCRIBE(DisciplineFighterLevelGRSI) {
    d.Member(0, "FighterLevel", &DisciplineFighterLevelGRSI::FighterLevel)
        .Member(1, "DisciplineSlotCount", &DisciplineFighterLevelGRSI::DisciplineSlotCount);
}
GRID(DisciplineFighterLeveGSI);

}
