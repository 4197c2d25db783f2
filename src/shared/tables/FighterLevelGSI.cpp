#include "shared/tables/FighterLevelGSI.h"

namespace tolvex {

DESCRIBE(FighterLevelGRSI) {
    d.Member(0, "Level", &FighterLevelGRSI::Level)
        .Member(1, "SkillPoints", &FighterLevelGRSI::SkillPoints)
        .Member(2, "ResetCost", &FighterLevelGRSI::ResetCost);
}
GRID(FighterLevelGSI);

}
