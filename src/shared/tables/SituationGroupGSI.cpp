/*
 * Registers the situation group table and its single column, NameEN.
 */
#include "shared/tables/SituationGroupGSI.h"

namespace tolvex {

DESCRIBE(SituationGroupGRSI) {
    MEMBER(0, NameEN);
}
GRID(SituationGroupGSI);

}
