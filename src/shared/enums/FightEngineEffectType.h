/*
 * Tells relative effects from absolute ones; a zeroed value reads as Relative.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(FightEngineEffectType, std::int32_t, Relative = 0, Absolute = 1);

}
