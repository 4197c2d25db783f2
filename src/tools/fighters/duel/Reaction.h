#pragma once

#include "tools/fighters/duel/Fighter.h"

namespace tolvex {

// What a blow does to a body: each part gives way in its turn, as hard and in the way that it was struck. The length of
// `force` is its strength; 1 knocks him silly.
void React(Fighter& struck, const Spot& spot, Vector3 force, float time);

}
