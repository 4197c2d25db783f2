/*
 * Describes the statistic rows and finds the skill that a statistic belongs to.
 */
#include "shared/tables/FighterStatisticGSI.h"

#include "shared/tables/SkillGSI.h"

namespace tolvex {

DESCRIBE(FighterStatisticGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, SkillId);
    MEMBER(2, IsDefended);
}
GRID(FighterStatisticGSI);

RowPointer<SkillGRSI> FighterStatisticGRSI::SkillGRSI() const {
    // The row stores only the id, so each call looks up the skill.
    return GetGrid<SkillGSI>()->Get(SkillId);
}

}
