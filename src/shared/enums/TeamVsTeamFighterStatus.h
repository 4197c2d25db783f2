#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// A fighter's role in the team's next match against another team.
ENUMERATION(TeamVsTeamFighterStatus, std::int32_t, Unavailable = 0, Available = 1, Accepted = 2, Assigned = 3);

}
