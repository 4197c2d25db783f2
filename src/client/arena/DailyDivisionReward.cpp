/*
 * Looks up the division's row in the daily rewards table and scales its rewards for the user's
 * cohort on the server.
 */
#include "client/arena/DailyDivisionReward.h"

#include "client/player/UserCohort.h"
#include "client/player/UserController.h"
#include "shared/data/Storage.h"
#include "shared/tables/DailyRankingRewardsGSI.h"

namespace tolvex {

ItemIdCounts DailyRewardOfDivision(std::int32_t division) {
    return Storage::GetGrid<DailyRankingRewardsGSI>()->GetDailyRankingReward(division)->GetScaledRewards(
        UserController::UserCohort().OfServer());
}

}
