#pragma once

#include "base/core/Describe.h"
#include "shared/enums/TeamVsTeamFighterStatus.h"

#include <cstdint>

namespace tolvex::server {

class Table;

// The results of a team in one team-versus-team season.
struct SeasonTeam {
    std::int64_t Id = 0;
    std::int64_t InstanceId = 0; // the event
    std::int64_t TeamId = 0;
    std::int32_t Score = 0;
    bool TakesPart = false;    // the team had a fighter in every weight class
    std::int32_t Place = 0;    // in the championship: 1 for the winner, 2 for the other finalist, 3 for semifinalists
    std::int32_t Division = 0; // this and `Position` are set at the end of the season
    std::int32_t Position = 0;

    DESCRIBED(SeasonTeam)
    static const Table& Rows();
};

// A fighter whom the manager has offered to the team for the season. One row for each fighter.
struct SeasonFighter {
    std::int64_t Id = 0;
    std::int64_t FighterId = 0;
    std::int64_t TeamId = 0;
    std::int64_t UserId = 0;
    std::uint8_t WeightClass = 0;
    TeamVsTeamFighterStatus Status = TeamVsTeamFighterStatus::Available;
    double Health = 1;        // share of health left after earlier fights
    std::int32_t Rests = 0;   // number of matchups that the fighter still has to miss
    std::int32_t Changed = 0; // time of the last decision about the fighter

    DESCRIBED(SeasonFighter)
    static const Table& Rows();
};

}
