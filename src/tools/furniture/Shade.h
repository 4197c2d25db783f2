#pragma once

#include "base/engine/Mesh.h"

namespace tolvex {

// Darkens the colours of a mesh where little light comes from above and around: under seats, between plates, at the
// floor, which lies at 0.
void AddShade(Mesh& mesh);

}
