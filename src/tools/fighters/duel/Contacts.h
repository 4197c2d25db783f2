#pragma once

#include "tools/fighters/duel/Fighter.h"

namespace tolvex {

// Pushes both out of each other and out of the floor; adds to how they yield. From the blow on, the limb of the first that
// `strikes` may touch what it strikes.
void Separate(Fighter& first, Fighter& second, int strikes = -1);

}
