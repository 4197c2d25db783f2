/*
 * Tells AudioManager::PlaySound which fight outcome to play, with zero for none.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(FightOutcomeMusic, std::int32_t, None = 0, Lose = 1, Win = 2);

}
