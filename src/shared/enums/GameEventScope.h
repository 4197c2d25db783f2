/*
 * Tells whether a game event applies to a fighter, a user or a team.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(GameEventScope, std::int32_t, Fighter = 0, User = 1, Team = 2);

}
