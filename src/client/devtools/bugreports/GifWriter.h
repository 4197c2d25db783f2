#pragma once

#include "base/engine/Texture.h"

#include <span>
#include <string>

namespace tolvex {

// A moving picture in as many colours as everybody can show. All pictures have the size of the first.
std::string WriteGif(std::span<const Pixels> pictures, int hundredthsPerPicture);

}
