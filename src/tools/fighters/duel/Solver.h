#pragma once

#include "tools/fighters/duel/Duel.h"
#include "tools/fighters/duel/Rests.h"

namespace tolvex {

// Solves all frames of a duel from its keys, including contacts between the fighters.
void Solve(Duel& duel, const Rests& rests);

}
