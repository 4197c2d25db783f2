#include "shared/tables/AdV2GSI.h"

namespace tolvex {

DESCRIBE(AdV2GRSI) {
    d.Member(0, "MaxViewings", &AdV2GRSI::MaxViewings)
        .Member(1, "MaxViewingsPerDay", &AdV2GRSI::MaxViewingsPerDay)
        .Member(2, "PerformCustomReward", &AdV2GRSI::PerformCustomReward);
}
GRID(AdV2GSI);

}
