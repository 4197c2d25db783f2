/*
 * Names the winning side or a tie; zero is a red win, so it can't mean undecided.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(FightResult, std::uint8_t, RedWinner = 0, BlueWinner = 1, Tie = 2);

}
