#include "shared/tables/SkillGSI.h"

namespace tolvex {

DESCRIBE(SkillGRSI) {
    d.Member(0, "LocKey", &SkillGRSI::LocKey)
        .Member(1, "AttackType", &SkillGRSI::AttackType)
        .Member(2, "DefenseType", &SkillGRSI::DefenseType)
        .Member(3, "CoreStatType", &SkillGRSI::CoreStatType);
}
GRID(SkillGSI);

}
