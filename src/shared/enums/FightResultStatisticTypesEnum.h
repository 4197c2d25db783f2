#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// The kinds of results that are counted for each fighter.
ENUMERATION(FightResultStatisticTypesEnum, std::int32_t, Submission = 1, KO = 2, TKO = 3, Points = 4, Draw = 5, Win = 6,
            Lose = 7);

}
