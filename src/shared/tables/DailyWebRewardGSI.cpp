/*
 * Lists the day and reward columns of the web calendar.
 */
#include "shared/tables/DailyWebRewardGSI.h"

namespace tolvex {

DESCRIBE(DailyWebRewardGRSI) {
    MEMBER(0, Day);
    MEMBER(1, Reward);
}
GRID(DailyWebRewardGSI);

}
