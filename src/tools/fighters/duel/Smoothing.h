#pragma once

#include "tools/fighters/duel/Duel.h"

namespace tolvex {

// What makes solved pictures flow into each other.

// What is soft comes a little late and swings on: first the hips, then the back, then free hands. Nobody's weight starts
// or stops within a picture, unless the floor stops him.
void Trail(Duel& duel);
// Elbows and knees do not jump from one side to the other.
void SteadyJoints(Duel& duel);
// Where a limb still jerks, its neighbours in time are mixed into it.
void CalmLimbs(Duel& duel);

}
