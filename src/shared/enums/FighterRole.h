/*
 * Sorts fighters by their use, such as campaign or tournament; a zeroed value reads as User.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(FighterRole, std::int32_t, User = 0, Campaign = 1, Tournament = 2, Test = 3, CustomFighter = 4,
            TeamChallenge = 5, Ascension = 6, AscensionOpponent = 7, ProLeagueOpponent = 8, Gladiator = 9);

}
