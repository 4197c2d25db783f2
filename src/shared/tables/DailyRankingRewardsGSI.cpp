#include "shared/tables/DailyRankingRewardsGSI.h"

namespace tolvex {

DESCRIBE(DailyRankingRewardsGRSI) {
    d.Member(0, "Division", &DailyRankingRewardsGRSI::Division).Member(1, "Reward", &DailyRankingRewardsGRSI::Reward);
}
GRID(DailyRankingRewardsGSI);

}
