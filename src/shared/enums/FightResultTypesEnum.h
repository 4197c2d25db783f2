#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// How a fight ended.
ENUMERATION(FightResultTypesEnum, std::int32_t, Submission = 1, KO = 2, TKO = 3, Points = 4, Draw = 5,
            Disqualification = 6, Forfiet = 7, NoContest = 8);

}
