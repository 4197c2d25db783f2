#include "shared/tables/BaseStatCapsGSI.h"

#include "shared/tables/CohortOverrideGSI.h"

namespace tolvex {

DESCRIBE(BaseStatCapsGRSI) {
    d.Member(0, "Points", &BaseStatCapsGRSI::Points);
}
GRID(BaseStatCapsGSI);

void BaseStatCapsGRSI::Override(const CohortOverrideGRSI& change) {
    if (change.Property == "Points") Points = change.IntValue();
}

}
