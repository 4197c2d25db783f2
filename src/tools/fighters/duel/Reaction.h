#pragma once

#include "tools/fighters/duel/Fighter.h"

namespace tolvex {

// Adds a body's reaction to a blow: parts react one after another, depending on its strength and direction. The length
// of `force` is the strength; at 1, the fighter is dazed.
void React(Fighter& struck, const Spot& spot, Vector3 force, float time);

}
