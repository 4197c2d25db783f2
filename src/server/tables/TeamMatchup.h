#pragma once

#include "base/core/Describe.h"
#include "base/core/Enumeration.h"

#include <cstdint>
#include <vector>

namespace tolvex::server {

class Table;

// How far a meeting of two teams has come.
ENUMERATION(MatchupState, std::uint8_t,
            Waiting = 0, // for those who win the two before it
            Drawn = 1,   // both teams are known
            Named = 2,   // so are those who fight
            Closed = 3,  // and their game plans hold: the fights are agreed
            Fought = 4,  // their records exist, and are being watched
            Over = 5);

// What happens in one weight class. Without an opponent there is no fight, and the one who is there has won.
struct MatchupFight {
    std::uint8_t WeightClass = 0;
    std::int64_t FightId = 0; // 0 without a fight
    std::int64_t RedId = 0;
    std::int64_t BlueId = 0;
    std::int32_t RedBefore = 0; // health
    std::int32_t BlueBefore = 0;
    std::int32_t RedAfter = 0;
    std::int32_t BlueAfter = 0;
    std::int64_t WinnerId = 0; // 0 for nobody, and as long as it is open
    bool IsOpen = false;
    bool BySubmission = false; // who lost has to rest
    DESCRIBED(MatchupFight)
};

// Two teams that meet in a season. The red one is the first of the two.
struct TeamMatchup {
    std::int64_t Id = 0;
    std::int64_t InstanceId = 0;
    std::int32_t Stage = 0; // of the season
    std::int32_t Seed = 0;  // the place in the championship's tree; 0 before it
    std::int64_t RedId = 0; // 0 for no team
    std::int64_t BlueId = 0;
    MatchupState State{};
    std::int32_t Date = 0;
    std::int32_t Duration = 0;      // in seconds, once it has been fought
    std::uint8_t ExcludedClass = 0; // in which nobody fights
    std::int64_t WinnerId = 0;      // 0 when they are even
    std::int32_t RedPoints = 0;     // that both get for it, once it is over for those who watch
    std::int32_t BluePoints = 0;
    std::vector<MatchupFight> Fights; // once it is closed: those of classes in which anybody is there

    bool Has(std::int64_t team) const { return team != 0 && (team == RedId || team == BlueId); }
    std::int64_t Other(std::int64_t team) const { return team == RedId ? BlueId : RedId; }
    std::int32_t Ends() const { return Date + Duration; }
    // In how many classes a team has won.
    std::int32_t WinsOf(std::int64_t team) const;

    DESCRIBED(TeamMatchup)
    static const Table& Rows();
};

}
