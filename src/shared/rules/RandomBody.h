#pragma once

#include "base/core/RandomGenerator.h"

#include <array>
#include <cstdint>

namespace tolvex {

// Creates random bodies, both for the server's fighters and for those that exist only in the client.
namespace RandomBody {

// The available hair colors, as 0xAARRGGBB.
constexpr std::array<std::uint32_t, 10> HairColors{0xFF16110F, 0xFF4D1E00, 0xFF9D3323, 0xFFFFBA5F, 0xFFE7E7E7,
                                                   0xFF57361B, 0xFF6A3E1F, 0xFF262931, 0xFF5A1402, 0xFF35221D};

// A whole number between the mean and one of the bounds, mostly near the mean.
double NearMean(RandomGenerator& random, double min, double max, double mean);
std::uint8_t Age(RandomGenerator& random);
std::uint8_t Height(RandomGenerator& random); // in centimetres

}

}
