/*
 * Small functions for patterns and soft edges that give the same result for the same input.
 * `Noise` hashes the eight corners of a grid cell into values and blends them along x, then y,
 * then z.
 */
#pragma once

#include "base/engine/Math.h"

#include <algorithm>
#include <cmath>
#include <cstdint>

namespace tolvex {

// Smooth noise from 0 to 1, with details of `grain` metres.
inline float Noise(Vector3 place, float grain) {
    const auto at = [](int x, int y, int z) {
        // Unsigned arithmetic wraps around, so negative and large cells work too.
        std::uint32_t n =
            std::uint32_t(x) * 374761393U + std::uint32_t(y) * 668265263U + std::uint32_t(z) * 2147483647U;
        n = (n ^ n >> 13) * 1274126177U;
        return float((n ^ n >> 16) & 0xFFFF) / 65535.F;
    };
    const Vector3 p = place * (1 / grain);
    const int x = int(std::floor(p.x));
    const int y = int(std::floor(p.y));
    const int z = int(std::floor(p.z));
    const auto ease = [](float t) { return t * t * (3 - 2 * t); };
    const float u = ease(p.x - float(x));
    const float v = ease(p.y - float(y));
    const float w = ease(p.z - float(z));
    const auto row = [&](int dy, int dz) { return Lerp(at(x, y + dy, z + dz), at(x + 1, y + dy, z + dz), u); };
    return Lerp(Lerp(row(0, 0), row(1, 0), v), Lerp(row(0, 1), row(1, 1), v), w);
}

// Rises smoothly from 0 at `from` to 1 at `to`.
inline float Ramp(float value, float from, float to) {
    // `from` may be larger than `to`, which makes the ramp fall: from 4 to 2, a value of 3 gives
    // 0.5. They must not be equal.
    const float t = std::clamp((value - from) / (to - from), 0.F, 1.F);
    return t * t * (3 - 2 * t);
}

}
