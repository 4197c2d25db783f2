#pragma once

#include "base/engine/Mesh.h"

namespace tolvex {

// Darkens a mesh's colours where little light arrives from above and from the sides: under seats, between plates, near
// the floor at height 0.
void AddShade(Mesh& mesh);

}
