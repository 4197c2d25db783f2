#pragma once

#include "tools/fighters/Field.h"

#include <array>
#include <cstdint>
#include <functional>
#include <vector>

namespace tolvex {

// The surface of a field as triangles, clockwise when seen from outside.
struct Surface {
    std::vector<Vector3> corners;
    std::vector<std::array<std::uint32_t, 3>> triangles;

    // Uses surface nets on a grid with this cell size, between two corners of a box.
    static Surface Of(const Field& field, Vector3 lowest, Vector3 highest, float cell);
    // Removes pieces with less than this fraction of all triangles.
    void DropCrumbs(float share);
    // Divides the triangles that cross the plane with this x.
    void Split(float x);
    // Reduces the triangles where it is least visible. `worth` returns the importance of a position.
    void Simplify(std::size_t triangleCount, const std::function<float(Vector3)>& worth);
};

}
