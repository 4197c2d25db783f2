#include "client/arena/DailyDivisionReward.h"

#include "client/player/UserCohort.h"
#include "client/player/UserController.h"
#include "shared/data/Storage.h"
#include "shared/tables/DailyRankingRewardsGSI.h"

namespace tolvex {

ItemIdCounts DailyRewardOfDivision(std::int32_t division) {
    const auto row = Storage::GetGrid<DailyRankingRewardsGSI>()->Get(static_cast<std::int16_t>(division));
    return row ? row->GetScaledRewards(UserController::UserCohort().OfServer()) : ItemIdCounts();
}

}
