#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// A fighter's current activities, as combined flags.
ENUMERATION(ActivityStateType, std::int32_t, Free = 1, Locked = 2, Deleted = 4, Training = 8, Resting = 16,
            Tournament = 32, League = 64, Fightclub = 128, OfficialTournament = 256, TvTLockIn = 512, TvTActive = 1024,
            TvTPassive = 2048, PrivateTournament = 4096);

}
