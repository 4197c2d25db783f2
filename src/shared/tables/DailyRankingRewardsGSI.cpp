/*
 * Picks the daily reward of a league division and scales it for the player's cohorts, after
 * removing championship tickets on days without a championship.
 */
#include "shared/tables/DailyRankingRewardsGSI.h"

#include "base/core/CustomDate.h"
#include "shared/rules/RewardHelper.h"
#include "shared/tables/GameEventGSI.h"
#include "shared/tables/RowAtLeast.h"

namespace tolvex {

DESCRIBE(DailyRankingRewardsGRSI) {
    MEMBER(0, Division);
    MEMBER(1, Reward);
}
GRID(DailyRankingRewardsGSI);

ItemIdCounts DailyRankingRewardsGRSI::GetScaledRewards(const Cohorts& cohorts) const {
    // Works on a copy, since the row is shared and must keep its tickets for other days.
    ItemIdCounts items = Reward;
    const DateTime now = CustomDate::ServerNow();
    const auto event = GetGrid<GameEventGSI>()->First(&GameEventGRSI::Type, GameEventType::ChampionshipDivision);
    // Tickets stay if no such event exists, if it is running, or if its next instance falls on
    // today's date. An event that starts this evening therefore keeps them all day, while one that
    // starts tomorrow doesn't.
    if (event && !event->IsOngoing(now) && event->GetNextInstance(now).Date() != now.Date())
        std::erase_if(items,
                      [](const ItemIdCount& item) { return item.CurrencyType() == CurrencyType::ChampionshipTicket; });
    return RewardHelper::GetScaledCurrency(items, cohorts);
}

RowPointer<DailyRankingRewardsGRSI> DailyRankingRewardsGSI::GetDailyRankingReward(std::int64_t rank) const {
    return RowAtLeast(*GetGrid<DailyRankingRewardsGSI>(), &DailyRankingRewardsGRSI::Division, rank);
}

}
