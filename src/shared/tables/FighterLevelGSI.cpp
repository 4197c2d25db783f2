/*
 * Describes a fighter level row with its points and reset cost.
 */
#include "shared/tables/FighterLevelGSI.h"

namespace tolvex {

DESCRIBE(FighterLevelGRSI) {
    MEMBER(0, Level);
    MEMBER(1, SkillPoints);
    MEMBER(2, ResetCost);
}
GRID(FighterLevelGSI);

}
