/*
 * Describes the unlockable features; cohorts can override Default, and changes to other properties
 * are ignored.
 */
#include "shared/tables/UnlocksGSI.h"

#include "shared/tables/CohortOverrideGSI.h"

namespace tolvex {

DESCRIBE(UnlocksGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, Default);
    MEMBER(2, Hidden);
}
GRID(UnlocksGSI);

void UnlocksGRSI::Override(const CohortOverrideGRSI& change) {
    if (change.Property == "Default") Default = change.Read<bool>();
}

}
