#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// The scenes of arenas by their ids.
ENUMERATION(ArenaType, std::int32_t, STADIUM = 1, BASEMENT = 2, HILLBILLY = 3, PUB = 4, PIRATE = 5, FACTORY = 6,
            MUAYTHAI = 7, FIGHTCLUB = 8, STREETCORNER = 9, TeamChallenge = 10, TeamVsTeam = 12, Bar = 13);

}
