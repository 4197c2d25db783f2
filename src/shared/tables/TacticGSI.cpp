/*
 * Describes the tactics and resolves their group and discipline ids through the two other tables.
 */
#include "shared/tables/TacticGSI.h"

#include "shared/tables/TacticDisciplineGSI.h"
#include "shared/tables/TacticGroupGSI.h"

namespace tolvex {

DESCRIBE(TacticGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, TacticGroupId);
    MEMBER(2, DisciplineId);
    MEMBER(3, GroupOrder);
    MEMBER(4, Default);
    MEMBER(5, ConfigName);
    MEMBER(6, AttackSkill);
}
GRID(TacticGSI);

// The return type is looked up before the class scope begins, so it needs no namespace although
// the method has the same name.
RowPointer<TacticGroupGRSI> TacticGRSI::TacticGroupGRSI() const {
    return GetGrid<TacticGroupGSI>()->Get(TacticGroupId);
}

RowPointer<TacticDisciplineGRSI> TacticGRSI::TacticDisciplineGRSI() const {
    return GetGrid<TacticDisciplineGSI>()->Get(DisciplineId);
}

}
