#pragma once

#include "base/engine/Math.h"
#include "base/engine/Texture.h"

namespace tolvex {

// Reduces a picture to this size, cropped so that what is visible fills it.
Pixels Fit(const Pixels& picture, int width, int height);
// Puts a picture in front of a colour that changes from top to bottom.
void AddBackground(Pixels& picture, Color above, Color below);

}
