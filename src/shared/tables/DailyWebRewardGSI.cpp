#include "shared/tables/DailyWebRewardGSI.h"

namespace tolvex {

DESCRIBE(DailyWebRewardGRSI) {
    d.Member(0, "Day", &DailyWebRewardGRSI::Day).Member(1, "Reward", &DailyWebRewardGRSI::Reward);
}
GRID(DailyWebRewardGSI);

}
