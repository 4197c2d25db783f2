#pragma once

#include "tools/fighters/duel/Fighter.h"

namespace tolvex {

// Weapons and what they strike may touch, from the blow on.
struct Blow {
    int limb = -1;
    int bone = -1; // of the other
};

// Pushes both out of each other and out of the floor; adds to how they yield. Gives the deepest that they were.
float Separate(Fighter& first, Fighter& second, const Blow& blow);

}
