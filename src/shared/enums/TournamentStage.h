#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// Counted from the end; Round8 has 8 matches.
ENUMERATION(TournamentStage, std::int32_t, Final = 1, SemiFinal = 2, QuarterFinal = 3, Round8 = 4, Round16 = 5,
            Round32 = 6, Round64 = 7);

}
