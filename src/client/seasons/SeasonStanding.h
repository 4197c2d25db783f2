#pragma once

#include "shared/messages/TeamVsTeam.h"

#include <vector>

namespace tolvex {

// How a team stands among all that take part in the season.
class SeasonStanding {
public:
    SeasonStanding() = default;
    explicit SeasonStanding(const GetTeamVsTeamDivisionStatusResponse& status);

    std::int32_t Score() const { return score; }
    std::int32_t Division() const { return division; }
    std::int32_t Position() const { return position; } // in its division
    bool IsInHighestDivision() const;
    // A team begins with more points the higher its last season ended. 0 when these points are no such head start.
    std::int32_t DivisionOfHeadStart() const;
    static std::vector<std::int32_t> DivisionsFromBelow();

    std::int32_t AmountOfTeamsInThisDivision(std::int32_t divisionID) const;
    // Of all teams: those in this division and in higher ones.
    double PartOfTeamsThatReached(std::int32_t divisionID) const;

private:
    std::int32_t score = 0;
    std::int32_t division = 0;
    std::int32_t position = 0;
    std::int32_t totalTeams = 0;
    OrderedMap<std::int32_t, std::int32_t> teams; // by division
};

// The player's team has somebody in every weight class, or has fought already.
bool TakesPartInSeason();

}
