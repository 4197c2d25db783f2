#pragma once

#include "client/arena/ArenaRankingData.h"
#include "client/fighters/FighterInfo.h"
#include "shared/messages/Arena.h"

#include <optional>
#include <vector>

namespace tolvex {

// One fighter's group in this arena season: the standings, and the date of each fight.
class ArenaSeasonGroup {
public:
    ArenaSeasonGroup(const GetArenaSeasonMatchupsResponse& response, const FighterPointer& myFighter);

    const std::int64_t Group;
    const std::optional<std::int64_t> LastFightId; // the fight against the current opponent, once it can be watched
    const std::optional<double> LastFightDuration; // in seconds
    const FighterPointer MyFighterInfo;
    const FighterPointer CurrentOpponent; // null when none is left

    bool CanJoinArena() const { return !dates.Empty(); }
    std::optional<DateTime> GetFightStartDate(std::int64_t opponentID) const;
    std::optional<DateTime> GetCurrentOpponentFightStartDate() const;
    bool IsAnyFightLive() const;
    struct Matchups {
        int Fought = 0;
        int Total = 0;
    };
    Matchups GetNumberOfMatchupsFought() const;

    // The best first; the player's own fighter comes first among equals.
    std::vector<ArenaRankingData> GetRankingDataList() const;
    static RankChangeStatus GetArenaRankingZone(std::int32_t rank);

private:
    OrderedMap<std::int64_t, std::int32_t> score;
    OrderedMap<std::int64_t, DateTime> dates; // by opponent id
    OrderedMap<std::int64_t, std::string> names;
};

}
