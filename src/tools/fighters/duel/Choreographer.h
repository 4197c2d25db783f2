#pragma once

#include "tools/fighters/duel/Duel.h"

namespace tolvex {

// Creates the keys of both fighters: the script's lines and everything that follows from them, such as steps and
// reactions to blows.
void Choreograph(const Script& script, Duel& duel);

}
