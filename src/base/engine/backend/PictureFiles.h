#pragma once

#include "base/engine/Texture.h"

#include <cstdint>
#include <span>
#include <string>

namespace tolvex {

struct PictureSize {
    int width = 0;
    int height = 0;
};

// PNG and JPEG files in memory. Both throw when the bytes are no such picture, or one of absurd size.
PictureSize ReadPictureSize(std::span<const std::uint8_t> file);
Pixels ReadPicture(std::span<const std::uint8_t> file);

std::string WritePng(const Pixels& pixels);

}
