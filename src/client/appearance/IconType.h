#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// The types of small pictures, which are also their folder names.
ENUMERATION(IconType, std::int32_t, GymItem = 0, GymType = 1, FighterFace = 2, FighterStand = 3,
            TeamChallengeStance = 4);

}
