#pragma once

#include "server/Transaction.h"
#include "server/tables/EventInstance.h"
#include "server/tables/SeasonTeam.h"

#include <vector>

namespace tolvex::server {

// How teams stand in a season: points while they qualify, and then the championship of the sixteen best.
namespace Standings {

// The newest season that has begun, whether it is over or not; null before the first one.
const EventInstance* NewestSeason(Transaction& work);

// Null when the team did not exist then.
const SeasonTeam* Find(Transaction& work, std::int64_t season, std::int64_t team);
// With what it has earned in the last season.
void Begin(Transaction& work, const EventInstance& season, std::int64_t team);
// Its members hear of it.
void GivePoints(Transaction& work, const EventInstance& season, std::int64_t team, std::int32_t points);

std::int32_t DivisionOf(const SeasonTeam& team);
// In its division, from 1 on. In the championship it is the round that the team has reached, which several share.
std::int32_t PositionOf(Transaction& work, const SeasonTeam& team);
// Of all that take part; as long as nobody knows who does, of all.
struct Counts {
    std::int32_t all = 0;
    OrderedMap<std::int32_t, std::int32_t> byDivision;
};
Counts Count(Transaction& work, std::int64_t season);
// Those of a division, the best first.
std::vector<const SeasonTeam*> Page(Transaction& work, std::int64_t season, std::int32_t division, std::int32_t from,
                                    std::int32_t count);

// Whoever has joined his team before its fighters were chosen has a part in what it wins.
bool HasEarned(Transaction& work, const EventInstance& season, std::int64_t manager);
// The reward of a team's division waits for him under the last day of qualification, that of the championship under the
// last day of all.
void PayDivision(Transaction& work, const EventInstance& season, std::int64_t manager);
void PayChampionship(Transaction& work, const EventInstance& season, std::int64_t manager);

std::int64_t ReigningChampion(Transaction& work); // 0 without one
void Crown(Transaction& work, std::int64_t team);

}

}
