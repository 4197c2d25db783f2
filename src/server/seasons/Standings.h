#pragma once

#include "server/events/EventScores.h"
#include "server/foundation/Transaction.h"
#include "server/tables/EventInstance.h"
#include "server/tables/SeasonTeam.h"
#include "shared/enums/TeamVsTeamPhase.h"

#include <vector>

namespace tolvex::server {

// The standings of a season: points during qualification, then the championship of the sixteen best teams.
namespace Standings {

// The newest season that has begun, even if it is over; null before the first one.
const EventInstance* NewestSeason(Transaction& tx);

// Null if the team didn't exist in that season.
const SeasonTeam* Find(Transaction& tx, std::int64_t season, std::int64_t team);
// Adds the team to the season. Its starting points depend on its last division.
void Begin(Transaction& tx, const EventInstance& season, std::int64_t team);
// Also tells the team's players.
void GivePoints(Transaction& tx, const EventInstance& season, std::int64_t team, std::int32_t points);

std::int32_t DivisionOf(const SeasonTeam& team);
// The position within the division, from 1. In the championship it is the round that the team has reached, which
// several teams share.
std::int32_t PositionOf(Transaction& tx, const SeasonTeam& team);
// The team's row in the pages of its division, from 1.
std::int32_t RowOf(Transaction& tx, const SeasonTeam& team);
// Counts the teams that take part, or all teams before that is known.
struct Counts {
    std::int32_t all = 0;
    OrderedMap<std::int32_t, std::int32_t> byDivision;
};
Counts Count(Transaction& tx, std::int64_t season);
// A page of a division's teams, the best first.
std::vector<const SeasonTeam*> Page(Transaction& tx, std::int64_t season, std::int32_t division, std::int32_t from,
                                    std::int32_t count);
// All teams that take part, the best first; every team before that is known.
std::vector<EventScores::TeamScore> Ranked(Transaction& tx, std::int64_t season);

// Members only get rewards if they joined the team before the qualification phase.
bool HasEarned(Transaction& tx, const EventInstance& season, std::int64_t manager);
// The member's prize for the division that the team has reached in the qualification, or for its place in the
// championship. Teams can't lose either.
ItemIdCounts PrizeFor(Transaction& tx, const EventInstance& season, std::int64_t manager, TeamVsTeamPhase phase);
// The member can then claim the prize under the last day of the phase.
void Pay(Transaction& tx, const EventInstance& season, std::int64_t manager, TeamVsTeamPhase phase);

}

}
