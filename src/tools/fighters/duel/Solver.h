#pragma once

#include "tools/fighters/duel/Duel.h"
#include "tools/fighters/duel/Rests.h"

namespace tolvex {

// Works out all pictures of a duel whose fighters have their keys: both meet, and give way to what meets them.
void Solve(Duel& duel, const Rests& rests);

}
