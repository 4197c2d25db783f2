#pragma once

#include "tools/fighters/Field.h"

#include <array>
#include <cstdint>
#include <functional>
#include <vector>

namespace tolvex {

// The skin of a field as triangles, that run clockwise seen from outside.
struct Surface {
    std::vector<Vector3> corners;
    std::vector<std::array<std::uint32_t, 3>> triangles;

    // Surface nets over a grid of cells of this size, between two corners of a box.
    static Surface Of(const Field& field, Vector3 lowest, Vector3 highest, float cell);
    // Without the pieces that have less than this share of all triangles.
    void DropCrumbs(float share);
    // Fewer triangles, where they are missed least. `worth` says how much a place counts.
    void Simplify(std::size_t triangleCount, const std::function<float(Vector3)>& worth);
};

}
