/*
 * Registers the tactic discipline table and its single column, LocKey.
 */
#include "shared/tables/TacticDisciplineGSI.h"

namespace tolvex {

DESCRIBE(TacticDisciplineGRSI) {
    MEMBER(0, LocKey);
}
GRID(TacticDisciplineGSI);

}
