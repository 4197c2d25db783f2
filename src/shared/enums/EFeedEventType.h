#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// The game itself creates FighterReady; the server sends all others.
ENUMERATION(EFeedEventType, std::int32_t, Invalid = -1, TournamentNextMatchup = 1, TournamentAdvancingBracket = 2,
            TournamentResult = 3, StartFight = 4, ServerMessage = 5, FighterReady = 6);

}
