#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// The players who receive a message.
ENUMERATION(UserSelection, std::int32_t, None = 0, All = 1, GcTicketsLeft = 2, EligibleForEvent = 3, VipUsers = 4,
            OfficialTournamentUsers = 5, OfficialTournamentRewardUsers = 6, GcUsers = 7, TeamUsers = 8,
            GladiatorUsers = 9);

}
