/*
 * Declares a hook that answers whether a fighter, given by ID, is owned.
 */
#pragma once

#include "base/core/Hooks.h"

#include <cstdint>

namespace tolvex {

HOOK(IsFighterOwned, gym, bool(std::int64_t fighterId));

}
