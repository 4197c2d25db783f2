/*
 * Gives each kind of scene a fixed 32-bit number.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(SceneType, std::int32_t, Unknown = 0, Gym = 1, FightArena = 2, FightClubVoid = 3);

}
