#include "shared/tables/DisciplineCooldownGSI.h"

namespace tolvex {

DESCRIBE(DisciplineCooldownGRSI) {
    d.Member(0, "Id", &DisciplineCooldownGRSI::Id)
        .Member(1, "FighterLevel", &DisciplineCooldownGRSI::FighterLevel)
        .Member(2, "CooldownCommon", &DisciplineCooldownGRSI::CooldownCommon)
        .Member(3, "CooldownEpic", &DisciplineCooldownGRSI::CooldownEpic)
        .Member(4, "CooldownLegendary", &DisciplineCooldownGRSI::CooldownLegendary);
}
GRID(DisciplineCooldownGSI);

}
