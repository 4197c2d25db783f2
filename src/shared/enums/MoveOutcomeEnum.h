/*
 * Numbers the outcomes of a move; zero means None, which is distinct from Miss at 2.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(MoveOutcomeEnum, std::uint8_t, None = 0, Try = 1, Miss = 2, Block = 3, Crit = 4, Success = 5);

}
