#pragma once

#include "tools/fighters/duel/Duel.h"

namespace tolvex {

// Smooths solved frames.

// Lets soft parts lag behind and swing: first the hips, then the back, then free hands. A fighter's weight never starts
// or stops within a single frame, except on the floor.
void Trail(Duel& duel);
// Lets fighters yield gradually while their heads push each other apart, so that no head jolts.
void CalmHeads(Duel& duel);
// Prevents elbows and knees from jumping to the other side.
void SteadyJoints(Duel& duel);
// Averages neighbouring frames where a limb still moves abruptly.
void CalmLimbs(Duel& duel);

}
