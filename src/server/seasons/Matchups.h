#pragma once

#include "server/foundation/Transaction.h"
#include "server/tables/SeasonTeam.h"
#include "server/tables/TeamMatchup.h"
#include "shared/messages/TeamVsTeam.h"

#include <map>
#include <set>
#include <utility>
#include <vector>

namespace tolvex::server {

class SeasonClock;
struct Fight;

// Matchups between two teams: one fight in each weight class, one after the other. All fights are computed when the
// first one begins, and players watch them in real time; the results are published after the last one.
namespace Matchups {

// The points for winning in qualification. A matchup without an opponent gives tvt_points_gained_from_no_contest.
constexpr std::int32_t pointsOfFight = 10, pointsOfMatchup = 20;

using Pairs = std::vector<std::pair<std::int64_t, std::int64_t>>;
// Pairs the teams, which are sorted by points: each one meets the next that it hasn't met yet. If their number is odd,
// the last team that has always had an opponent gets none (0).
Pairs PairUp(std::vector<std::int64_t> teams, const std::set<std::pair<std::int64_t, std::int64_t>>& met);

// Creates the matchups of a qualification day. Yesterday's fights may still be running.
void Draw(Transaction& tx, const SeasonClock& clock, std::int32_t stage);

const TeamMatchup* LastOf(Transaction& tx, std::int64_t season, std::int64_t team);
const TeamMatchup* NextOf(Transaction& tx, std::int64_t season, std::int64_t team);
// The points that each manager's fighters have won for the team in this season; 0 for those who have only lost.
std::map<std::int64_t, std::int32_t> PointsByManager(Transaction& tx, std::int64_t season, std::int64_t team);
// True while the team can choose its fighters for the next matchup.
bool MayChoose(Transaction& tx, const SeasonClock& clock, std::int64_t team);

// Fixes the lineups and reveals them to both teams.
void Name(Transaction& tx, TeamMatchup& matchup);
// The health with which a fighter starts this matchup. Includes the recovery of the night before it.
std::int32_t HealthAtStart(Transaction& tx, const TeamMatchup& matchup, const SeasonFighter& fighter);
// The chosen fighters of a weight class with their health. A fighter without an opponent wins.
MatchupFight Meet(Transaction& tx, const TeamMatchup& matchup, std::uint8_t weightClass);
// Saves the health that both fighters have left.
void KeepWounds(Transaction& tx, const Fight& fight, MatchupFight& fought);
// Creates the fights.
void Close(Transaction& tx, TeamMatchup& matchup);
// Call this when all fights are computed. Fights that couldn't take place have no winner.
void Publish(Transaction& tx, TeamMatchup& matchup);
// Call this after the last fight: updates points, health and the next round of the championship.
void Settle(Transaction& tx, TeamMatchup& matchup);

// Tells all clients that can see the matchup to load it again.
void Tell(Transaction& tx, const TeamMatchup& matchup);
Record<TeamVsTeamBracketDTO> Show(Transaction& tx, const TeamMatchup& matchup);

}

}
