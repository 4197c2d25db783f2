#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// The phases of a season of teams against teams.
ENUMERATION(TeamVsTeamPhase, std::int32_t, None = 0, Registration = 1, Approval = 2, Qualification = 3,
            Championship = 4);

}
