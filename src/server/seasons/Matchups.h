#pragma once

#include "server/Transaction.h"
#include "server/tables/TeamMatchup.h"
#include "shared/messages/TeamVsTeam.h"

#include <set>
#include <utility>
#include <vector>

namespace tolvex::server {

class SeasonClock;
struct Fight;

// Evenings on which teams meet: a fight in each weight class, one after the other. All of them are computed when the first
// one begins, and everybody watches them in their time; what follows from them is said when the last one is over.
namespace Matchups {

using Pairs = std::vector<std::pair<std::int64_t, std::int64_t>>;
// Of teams in the order of their points, each meets the nearest whom it has not met. With an odd number the last one that
// had no such luck yet meets nobody (0).
Pairs PairUp(std::vector<std::int64_t> teams, const std::set<std::pair<std::int64_t, std::int64_t>>& met);

// For a day of qualification. Also while the fights of the day before are still being watched.
void Draw(Transaction& work, const SeasonClock& clock, std::int32_t stage);

const TeamMatchup* LastOf(Transaction& work, std::int64_t season, std::int64_t team);
const TeamMatchup* NextOf(Transaction& work, std::int64_t season, std::int64_t team);
// Whether it can still decide who fights for it next.
bool MayChoose(Transaction& work, const SeasonClock& clock, std::int64_t team);

// From now on both teams know whom they will meet.
void Name(Transaction& work, TeamMatchup& matchup);
// Who is there for it in a class, and in what state. Without an opponent he has won.
MatchupFight Meet(Transaction& work, const TeamMatchup& matchup, std::uint8_t weightClass);
// What a fight has left of both.
void KeepWounds(Transaction& work, const Fight& fight, MatchupFight& fought);
// The fights are agreed.
void Close(Transaction& work, TeamMatchup& matchup);
// All fights have been computed. Those that could not take place are won by nobody.
void Publish(Transaction& work, TeamMatchup& matchup);
// The last fight is over: points, wounds, and the next round of the championship.
void Settle(Transaction& work, TeamMatchup& matchup);

// Whoever can see it loads it anew.
void Tell(Transaction& work, const TeamMatchup& matchup);
Record<TeamVsTeamBracketDTO> Show(Transaction& work, const TeamMatchup& matchup);

}

}
