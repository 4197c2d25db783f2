#pragma once

#include "base/core/Describe.h"
#include "shared/enums/TeamVsTeamFighterStatus.h"

#include <cstdint>

namespace tolvex::server {

class Table;

// What a team has reached in one season of teams against teams.
struct SeasonTeam {
    std::int64_t Id = 0;
    std::int64_t InstanceId = 0; // the event
    std::int64_t TeamId = 0;
    std::int32_t Score = 0;
    bool TakesPart = false;    // it had a fighter for every weight class
    std::int32_t Place = 0;    // in the championship: 1 for the winner, 2 for the other finalist, 3 for a semi-finalist
    std::int32_t Division = 0; // these two when the season is over
    std::int32_t Position = 0;

    DESCRIBED(SeasonTeam)
    static const Table& Rows();
};

// A fighter whom his manager has offered his team for the season. Once for each fighter.
struct SeasonFighter {
    std::int64_t Id = 0;
    std::int64_t FighterId = 0;
    std::int64_t TeamId = 0;
    std::int64_t UserId = 0;
    std::uint8_t WeightClass = 0;
    TeamVsTeamFighterStatus Status = TeamVsTeamFighterStatus::Available;
    double Health = 1;        // the part that his fights have left him
    std::int32_t Rests = 0;   // for so many more matchups
    std::int32_t Changed = 0; // when somebody last decided about him

    DESCRIBED(SeasonFighter)
    static const Table& Rows();
};

}
