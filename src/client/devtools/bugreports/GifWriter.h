#pragma once

#include "base/engine/Texture.h"

#include <span>
#include <string>

namespace tolvex {

// Creates an animated GIF with a fixed palette. All frames have the size of the first.
std::string WriteGif(std::span<const Pixels> pictures, int hundredthsPerPicture);

}
