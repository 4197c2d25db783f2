/*
 * Gives the fields of a triggered offer their member indexes and registers the grid.
 */
#include "shared/tables/TempDealGSI.h"

namespace tolvex {

DESCRIBE(TempDealGRSI) {
    MEMBER(0, SpecialDealId);
    MEMBER(1, Probability);
    MEMBER(2, ExpireMinutes);
    MEMBER(3, TriggerEvent);
    MEMBER(4, Interval);
    MEMBER(5, MinTimeSinceLastReward);
    MEMBER(6, IapIds);
}
GRID(TempDealGSI);

}
