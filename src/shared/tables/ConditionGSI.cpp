/*
 * Lists the single column of the condition table.
 */
#include "shared/tables/ConditionGSI.h"

namespace tolvex {

DESCRIBE(ConditionGRSI) {
    MEMBER(0, Name);
}
GRID(ConditionGSI);

}
