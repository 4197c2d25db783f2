#include "shared/tables/UnlocksGSI.h"

#include "shared/tables/CohortOverrideGSI.h"

namespace tolvex {

DESCRIBE(UnlocksGRSI) {
    d.Member(0, "LocKey", &UnlocksGRSI::LocKey)
        .Member(1, "Default", &UnlocksGRSI::Default)
        .Member(2, "Hidden", &UnlocksGRSI::Hidden);
}
GRID(UnlocksGSI);

void UnlocksGRSI::Override(const CohortOverrideGRSI& change) {
    if (change.Property == "Default") Default = change.Read<bool>();
}

}
