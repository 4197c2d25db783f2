#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// Of what small pictures are kept; also the names of their folders.
ENUMERATION(IconType, std::int32_t, GymItem = 0, GymType = 1, FighterFace = 2, FighterStand = 3,
            TeamChallengeStance = 4);

}
