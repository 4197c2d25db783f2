#pragma once

#include "base/core/Enumeration.h"
#include "base/ui/Pen.h"

namespace tolvex::ui {

ENUMERATION(FillDirection, std::int32_t, Horizontal = 0, Vertical = 1, Radial360 = 4);
ENUMERATION(Flip, std::int32_t, Nothing = 0, Horizontally = 1);

// The visible part of a picture.
struct Filling {
    float amount = 1;
    FillDirection direction = FillDirection::Horizontal;
    bool invert = false;
};

// Draws the visible part of a picture. A horizontal one grows to the right, a vertical one upwards, a radial one
// clockwise from the top; inverted ones grow the other way.
void DrawFilled(Pen& pen, Rect area, Rect uv, const Filling& filling, Color top, Color bottom);

Rect Flipped(Rect uv, Flip flip);

}
