/*
 * Picks the daily milestone for a number of points and scales its reward, first by gym tier and
 * then by the player's cohorts.
 */
#include "shared/tables/DailyQuestRewardsGSI.h"

#include "shared/rules/RewardHelper.h"
#include "shared/tables/RowAtLeast.h"

namespace tolvex {

DESCRIBE(DailyQuestRewardsGRSI) {
    MEMBER(0, Points);
    MEMBER(1, Reward);
}
GRID(DailyQuestRewardsGSI);

ItemIdCounts DailyQuestRewardsGRSI::GetScaledResources(int maxGymTier, const Cohorts& cohorts) const {
    return RewardHelper::GetScaledCurrency(RewardHelper::GetScaledRewards(Reward, maxGymTier, 0), cohorts);
}

RowPointer<DailyQuestRewardsGRSI> DailyQuestRewardsGSI::GetDailyRewardsForPoints(std::int64_t points) const {
    // With milestones at 50 and 100, 60 points give the row for 100, and so do 120 points.
    return RowAtLeast(*GetGrid<DailyQuestRewardsGSI>(), &DailyQuestRewardsGRSI::Points, points);
}

}
