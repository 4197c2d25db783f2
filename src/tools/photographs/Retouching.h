#pragma once

#include "base/engine/Math.h"
#include "base/engine/Texture.h"

namespace tolvex {

constexpr float AlmostAll = 0.97F; // leaves a narrow margin

// Reduces a picture to this size, cropped so that what is visible fills this share of it. It is in the middle or stands
// at the bottom.
Pixels Fit(const Pixels& picture, int width, int height, float share = AlmostAll, bool stands = false);
// Puts a picture in front of a colour that changes from top to bottom.
void AddBackground(Pixels& picture, Color above, Color below);

}
