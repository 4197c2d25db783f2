#include "shared/tables/FighterStatisticGSI.h"

namespace tolvex {

DESCRIBE(FighterStatisticGRSI) {
    d.Member(0, "LocKey", &FighterStatisticGRSI::LocKey)
        .Member(1, "SkillId", &FighterStatisticGRSI::SkillId)
        .Member(2, "IsDefended", &FighterStatisticGRSI::IsDefended);
}
GRID(FighterStatisticGSI);

}
