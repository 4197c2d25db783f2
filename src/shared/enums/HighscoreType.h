#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// The kind of a ranking.
ENUMERATION(HighscoreType, std::uint8_t, TopFighters = 0, TopGyms = 1, TopManagers = 2, TopTeams = 3,
            TopTeamFightclub = 4, TopTeamOfficialTournament = 5, TopTeamGranChampion = 6, TopTeamVsTeam = 7);

}
