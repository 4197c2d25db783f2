#pragma once

#include "tools/fighters/duel/Duel.h"

namespace tolvex {

// Puts hands and feet where they must be once everything flows.

// A foot on the ground stands still; one that goes elsewhere leaves it.
void PlantFeet(Duel& duel);
// A hand that holds lies on what it holds, as far as the arm reaches.
void CloseGrips(Duel& duel);
// What strikes touches what it is aimed at.
void LandBlow(Duel& duel);

}
