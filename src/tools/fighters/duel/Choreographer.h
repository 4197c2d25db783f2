#pragma once

#include "tools/fighters/duel/Duel.h"

namespace tolvex {

// Gives both fighters of a duel their keys: what the lines tell, and all that follows from it, such as how far he steps
// towards the other, and how a blow is taken.
void Choreograph(const Script& script, Duel& duel);

}
