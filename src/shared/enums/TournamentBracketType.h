/*
 * Tells the upper bracket of a tournament from the lower one.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(TournamentBracketType, std::uint8_t, UpperBracket = 0, LowerBracket = 1);

}
