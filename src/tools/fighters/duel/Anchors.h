#pragma once

#include "tools/fighters/duel/Duel.h"

namespace tolvex {

// Corrects the positions of hands and feet after smoothing.

// Keeps standing feet still and lifts moving ones.
void PlantFeet(Duel& duel);
// Puts holding hands on what they hold, as far as the arm reaches.
void CloseGrips(Duel& duel);
// Makes the striking limb touch its target.
void LandBlow(Duel& duel);

}
