#include "shared/tables/TacticGSI.h"

#include "shared/tables/TacticDisciplineGSI.h"
#include "shared/tables/TacticGroupGSI.h"

namespace tolvex {

DESCRIBE(TacticGRSI) {
    d.Member(0, "LocKey", &TacticGRSI::LocKey)
        .Member(1, "TacticGroupId", &TacticGRSI::TacticGroupId)
        .Member(2, "DisciplineId", &TacticGRSI::DisciplineId)
        .Member(3, "GroupOrder", &TacticGRSI::GroupOrder)
        .Member(4, "Default", &TacticGRSI::Default)
        .Member(5, "ConfigName", &TacticGRSI::ConfigName)
        .Member(6, "AttackSkill", &TacticGRSI::AttackSkill);
}
GRID(TacticGSI);

RowPointer<TacticGroupGRSI> TacticGRSI::TacticGroupGRSI() const {
    return GetGrid<TacticGroupGSI>()->Get(TacticGroupId);
}

RowPointer<TacticDisciplineGRSI> TacticGRSI::TacticDisciplineGRSI() const {
    return GetGrid<TacticDisciplineGSI>()->Get(DisciplineId);
}

}
