/*
 * Lets a cohort override replace the Points of a level; changes to other properties have no
 * effect.
 */
#include "shared/tables/BaseStatCapsGSI.h"

#include "shared/tables/CohortOverrideGSI.h"

namespace tolvex {

DESCRIBE(BaseStatCapsGRSI) {
    MEMBER(0, Points);
}
GRID(BaseStatCapsGSI);

void BaseStatCapsGRSI::Override(const CohortOverrideGRSI& change) {
    if (change.Property == "Points") Points = change.IntValue();
}

}
