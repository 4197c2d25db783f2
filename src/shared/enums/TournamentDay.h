#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// The days of an official tournament.
ENUMERATION(TournamentDay, std::int32_t, SignUpDay = 0, FirstRoundDay = 1, SecondRoundDay = 2, QuarterFinalsDay = 3,
            SemiFinalsDay = 4, FinalsDay = 5, ClaimDay = 6);

}
