#include "shared/tables/CustomRecruitTacticsPresetsGSI.h"

namespace tolvex {

DESCRIBE(CustomRecruitTacticsPresetsGRSI) {
    d.Member(0, "FightStyleId", &CustomRecruitTacticsPresetsGRSI::FightStyleId)
        .Member(1, "TacticsIdValues", &CustomRecruitTacticsPresetsGRSI::TacticsIdValues);
}
GRID(CustomRecruitTacticsPresetsGSI);

}
