#pragma once

#include "tools/fighters/duel/Fighter.h"

namespace tolvex {

// Moves both fighters out of each other and out of the floor, by changing how they yield. From the blow on, the first
// fighter's limb `strikes` may touch its target.
void Separate(Fighter& first, Fighter& second, int strikes = -1);

}
