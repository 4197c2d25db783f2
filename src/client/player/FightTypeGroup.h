#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// The kinds of fights that buildings of the city stand for.
ENUMERATION(FightTypeGroup, std::int32_t, Campaign = 0, QuickUnranked = 1, QuickRanked = 2, FightClub = 3,
            GymVsGym = 4);

}
