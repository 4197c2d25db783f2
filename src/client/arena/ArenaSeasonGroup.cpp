/*
 * Turns one season response into a group that answers questions about fights and standings. The
 * constructor takes over scores, dates and names once; the queries then compare the stored dates
 * with the server time, so their answers can change while the object stays the same. The matchup
 * count builds on the live check, and the ranking rows build on the fight dates and the zone rule.
 */
#include "client/arena/ArenaSeasonGroup.h"

#include "base/core/Log.h"
#include "base/core/ServerDateTime.h"

#include <algorithm>

namespace tolvex {

ArenaSeasonGroup::ArenaSeasonGroup(const GetArenaSeasonMatchupsResponse& response, const FighterPointer& myFighter)
    : Group(response.Group),
      LastFightId(response.LastFightId),
      LastFightDuration(response.LastFightDuration),
      MyFighterInfo(myFighter),
      CurrentOpponent(response.NextFighter ? std::make_shared<FighterInfo>(response.NextFighter) : nullptr),
      score(response.Score),
      names(response.FighterNames) {
    for (const auto& [opponent, date] : response.Dates)
        dates[opponent] = CustomDate::ToDateTime(date);
    // Set after the names from the response, so that the player's own fighter isn't skipped in
    // GetRankingDataList for lack of a name.
    names[myFighter->ID()] = myFighter->GetFullName();
}

std::optional<DateTime> ArenaSeasonGroup::GetFightStartDate(std::int64_t opponentID) const {
    const DateTime* const date = dates.Find(opponentID);
    return date ? std::optional(*date) : std::nullopt;
}

std::optional<DateTime> ArenaSeasonGroup::GetCurrentOpponentFightStartDate() const {
    return CurrentOpponent ? GetFightStartDate(CurrentOpponent->ID()) : std::nullopt;
}

bool ArenaSeasonGroup::IsAnyFightLive() const {
    // Without a duration there is no end to compare with, so no fight counts as live.
    if (!LastFightDuration) return false;
    DateTime latest;
    // Only the latest fight that has begun matters; it is live until its start plus the duration.
    // With a duration of 90, a fight that began 60 seconds ago is live, and one that began 100
    // seconds ago is over.
    for (const auto& [opponent, date] : dates)
        if (ServerDateTime::TimeHasExpired(date)) latest = std::max(latest, date);
    return !ServerDateTime::TimeHasExpired(latest + TimeSpan::FromSeconds(*LastFightDuration));
}

ArenaSeasonGroup::Matchups ArenaSeasonGroup::GetNumberOfMatchupsFought() const {
    const auto begun =
        std::ranges::count_if(dates, [](const auto& entry) { return ServerDateTime::TimeHasExpired(entry.second); });
    // A live fight has begun but isn't fought yet: with three of seven dates passed and the last
    // fight still live, the result is 2 of 7.
    return {static_cast<int>(begun) - (IsAnyFightLive() ? 1 : 0), static_cast<int>(dates.Size())};
}

std::vector<ArenaRankingData> ArenaSeasonGroup::GetRankingDataList() const {
    std::vector<std::pair<std::int64_t, std::int32_t>> sorted(score.begin(), score.end());
    const std::int64_t own = MyFighterInfo->ID();
    // Negated points put the highest score first, and false sorts before true, which puts the own
    // fighter ahead of equals.
    std::ranges::stable_sort(sorted, {},
                             [&](const auto& entry) { return std::pair(-entry.second, entry.first != own); });
    std::vector<ArenaRankingData> rows;
    for (const auto& [id, points] : sorted) {
        const std::string* const name = names.Find(id);
        if (!name) {
            Log::e("Couldn't find fighter Name for fighter with ID: " + std::to_string(id));
            continue;
        }
        // Counted from the rows made so far, so a score skipped for its missing name leaves no gap
        // in the ranks.
        const auto rank = static_cast<std::int32_t>(rows.size()) + 1;
        // The next opponent doesn't count as already faced, even when the start date of that fight
        // has passed.
        const bool isNext = CurrentOpponent && CurrentOpponent->ID() == id;
        const auto date = GetFightStartDate(id);
        rows.push_back({.FighterID = id,
                        .FighterName = *name,
                        .FighterRank = rank,
                        .FighterScore = points,
                        .IsMyFighter = id == own,
                        .IsNextOpponent = isNext,
                        .AlreadyFacedOpponent = !isNext && date && ServerDateTime::TimeHasExpired(*date),
                        .RankingZone = GetArenaRankingZone(rank)});
    }
    return rows;
}

// Ranks 1 and 2 are promoted, 3 to 6 stay, and 7 and above are demoted.
RankChangeStatus ArenaSeasonGroup::GetArenaRankingZone(std::int32_t rank) {
    constexpr std::int32_t lowestRankToGetPromotedInASeason = 2;
    constexpr std::int32_t highestRankToGetDemotedInASeason = 7;
    return rank <= lowestRankToGetPromotedInASeason   ? RankChangeStatus::Promoted
           : rank >= highestRankToGetDemotedInASeason ? RankChangeStatus::Demoted
                                                      : RankChangeStatus::Same;
}

}
