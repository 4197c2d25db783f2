#pragma once

#include "base/core/Describe.h"
#include "base/core/Enumeration.h"

#include <cstdint>
#include <vector>

namespace tolvex::server {

class Table;

// The state of a matchup.
ENUMERATION(MatchupState, std::uint8_t,
            Waiting = 0, // for the winners of the two matchups before it
            Drawn = 1,   // both teams are known
            Named = 2,   // the fighters are known too
            Closed = 3,  // the game plans are fixed and the fights planned
            Fought = 4,  // the records exist and can be watched
            Over = 5);

// The fight in one weight class. Without an opponent there is no fight, and the present fighter wins.
struct MatchupFight {
    std::uint8_t WeightClass = 0;
    std::int64_t FightId = 0; // 0 without a fight
    std::int64_t RedId = 0;
    std::int64_t BlueId = 0;
    std::int32_t RedBefore = 0; // health
    std::int32_t BlueBefore = 0;
    std::int32_t RedAfter = 0;
    std::int32_t BlueAfter = 0;
    std::int64_t WinnerId = 0; // 0 after a draw and before the result
    bool IsOpen = false;
    bool BySubmission = false; // the loser has to rest
    DESCRIBED(MatchupFight)
};

// Two teams that meet in a season. Red is the first of the two.
struct TeamMatchup {
    std::int64_t Id = 0;
    std::int64_t InstanceId = 0;
    std::int32_t Stage = 0; // of the season
    std::int32_t Seed = 0;  // the position in the championship's tree; 0 in qualification
    std::int64_t RedId = 0; // 0 without a team
    std::int64_t BlueId = 0;
    MatchupState State{};
    std::int32_t Date = 0;
    std::int32_t Duration = 0;      // in seconds, once it is known
    std::uint8_t ExcludedClass = 0; // the weight class without a fight
    std::int64_t WinnerId = 0;      // 0 for a draw
    std::int32_t RedPoints = 0;     // the points for both teams, added after the last fight
    std::int32_t BluePoints = 0;
    std::vector<MatchupFight> Fights; // set when the matchup is closed; only classes with at least one fighter

    std::int64_t Other(std::int64_t team) const { return team == RedId ? BlueId : RedId; }
    std::int32_t Ends() const { return Date + Duration; }
    // The number of weight classes that a team has won.
    std::int32_t WinsOf(std::int64_t team) const;

    DESCRIBED(TeamMatchup)
    static const Table& Rows();
};

}
