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

// For PNG and JPEG files in memory. Both throw if the format is invalid or the image is too large.
PictureSize ReadPictureSize(std::span<const std::uint8_t> file);
Pixels ReadPicture(std::span<const std::uint8_t> file);

// Fast: several times faster, but the file is larger.
enum class PngEffort : bool { Full, Fast };
std::string WritePng(const Pixels& pixels, PngEffort effort = PngEffort::Full);
std::string WriteJpeg(const Pixels& pixels); // without transparency

}
