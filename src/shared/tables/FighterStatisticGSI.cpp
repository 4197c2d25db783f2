#include "shared/tables/FighterStatisticGSI.h"

#include "shared/tables/SkillGSI.h"

namespace tolvex {

DESCRIBE(FighterStatisticGRSI) {
    d.Member(0, "LocKey", &FighterStatisticGRSI::LocKey)
        .Member(1, "SkillId", &FighterStatisticGRSI::SkillId)
        .Member(2, "IsDefended", &FighterStatisticGRSI::IsDefended);
}
GRID(FighterStatisticGSI);

RowPointer<SkillGRSI> FighterStatisticGRSI::SkillGRSI() const {
    return GetGrid<SkillGSI>()->Get(SkillId);
}

}
