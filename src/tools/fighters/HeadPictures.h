#pragma once

#include "base/engine/Texture.h"
#include "base/engine/UiDrawList.h"

namespace tolvex {

// Strands that run from the left to the right edge and fit together there. Alpha: how soon a strand shows where hair is thin.
Pixels PaintHair(int size);
Pixels PaintCurls(int size);

// An eye as it is seen from the front.
// The upper row, and below it the tips of the lower one in the dark.
Pixels PaintTeeth(int size);
Pixels PaintEye(int size, Color inner, Color outer);

}
