#pragma once

#include "shared/messages/TeamVsTeam.h"

#include <string>
#include <vector>

namespace tolvex {

// A team's position among all teams of the season.
class SeasonStanding {
public:
    SeasonStanding() = default;
    explicit SeasonStanding(const GetTeamVsTeamDivisionStatusResponse& status);

    std::int32_t Score() const { return score; }
    std::int32_t Division() const { return division; }
    std::int32_t Position() const { return position; } // in its division
    bool IsInHighestDivision() const;
    // Whether the team would play for the title if the qualification ended now.
    bool ReachesTournament() const;
    // The better a team's last season ended, the more points it starts with. 0 when the points are no such head start.
    std::int32_t DivisionOfHeadStart() const;
    static std::vector<std::int32_t> DivisionsFromBelow();

    std::int32_t AmountOfTeamsInThisDivision(std::int32_t divisionID) const;
    // The share of all teams that are in this division or a higher one.
    double PartOfTeamsThatReached(std::int32_t divisionID) const;

private:
    std::int32_t score = 0;
    std::int32_t division = 0;
    std::int32_t position = 0;
    std::int32_t totalTeams = 0;
    OrderedMap<std::int32_t, std::int32_t> teams; // by division
};

// The round of the tournament that a team has reached, as a name. The rewards depend on it.
std::string TournamentPlaceName(std::int32_t place);
// A position in the highest division, as text. When the tournament has begun, the positions of its participants are the
// places above; all other positions are ranks.
std::string PositionName(std::int32_t position, bool hasTournamentBegun);

// Whether the player's team has a fighter in every weight class, or has fought already.
bool TakesPartInSeason();

}
