#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// Of a fighter who is ready the game tells by itself, and of all else the server.
ENUMERATION(EFeedEventType, std::int32_t, Invalid = -1, TournamentNextMatchup = 1, TournamentAdvancingBracket = 2,
            TournamentResult = 3, StartFight = 4, ServerMessage = 5, FighterReady = 6);

}
