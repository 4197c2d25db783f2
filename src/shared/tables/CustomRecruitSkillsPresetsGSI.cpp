#include "shared/tables/CustomRecruitSkillsPresetsGSI.h"

namespace tolvex {

DESCRIBE(CustomRecruitSkillsPresetsGRSI) {
    d.Member(0, "LocKey", &CustomRecruitSkillsPresetsGRSI::LocKey)
        .Member(1, "SkillIdValue", &CustomRecruitSkillsPresetsGRSI::SkillIdValue);
}
GRID(CustomRecruitSkillsPresetsGSI);

}
