#pragma once

#include "base/engine/Texture.h"
#include "base/engine/UiDrawList.h"

namespace tolvex {

// Strands from the left to the right edge, which match. Alpha: how early a strand is visible in thin hair.
Pixels PaintHair(int size);
Pixels PaintCurls(int size);

// PaintTeeth: the upper row, with the tips of the lower row in the dark. PaintEye: an eye from the front.
Pixels PaintTeeth(int size);
Pixels PaintEye(int size, Color inner, Color outer);

}
