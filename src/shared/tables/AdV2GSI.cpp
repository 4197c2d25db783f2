/*
 * Numbers the members that hold a rewarded video's limits and reward flag.
 */
#include "shared/tables/AdV2GSI.h"

namespace tolvex {

DESCRIBE(AdV2GRSI) {
    MEMBER(0, MaxViewings);
    MEMBER(1, MaxViewingsPerDay);
    MEMBER(2, PerformCustomReward);
}
GRID(AdV2GSI);

}
