/*
 * Registers the tactic group table and its single column, LocKey.
 */
#include "shared/tables/TacticGroupGSI.h"

namespace tolvex {

DESCRIBE(TacticGroupGRSI) {
    MEMBER(0, LocKey);
}
GRID(TacticGroupGSI);

}
