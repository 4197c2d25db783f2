/*
 * Checks vectors for finite components and compares two of them for nearness without a square
 * root.
 */
#pragma once

#include "base/engine/Math.h"

#include <cmath>

namespace tolvex {

namespace Vector2Extensions {

inline bool IsValid(Vector2 vector) {
    return std::isfinite(vector.x) && std::isfinite(vector.y);
}
// Compares the squared distance with `precision`.
inline bool AlmostEquals(Vector2 a, Vector2 b, float precision) {
    const Vector2 way = a - b;
    return way.x * way.x + way.y * way.y < precision;
}

}

namespace Vector3Extensions {

inline bool IsValid(Vector3 vector) {
    return std::isfinite(vector.x) && std::isfinite(vector.y) && std::isfinite(vector.z);
}
// `precision` is a squared distance here too: 0.01 accepts points less than 0.1 apart.
inline bool AlmostEquals(Vector3 a, Vector3 b, float precision) {
    return Dot(a - b, a - b) < precision;
}

}

}
