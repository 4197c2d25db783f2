/*
 * Lists the columns that link tactics values to a fight style.
 */
#include "shared/tables/CustomRecruitTacticsPresetsGSI.h"

namespace tolvex {

DESCRIBE(CustomRecruitTacticsPresetsGRSI) {
    MEMBER(0, FightStyleId);
    MEMBER(1, TacticsIdValues);
}
GRID(CustomRecruitTacticsPresetsGSI);

}
