/*
 * Estimates how much light reaches each corner of a mesh and darkens its colour to match. For each
 * of many directions, AddShade draws the mesh into a DepthMap and asks it which corners are lit.
 * Light is weighted by how directly a corner faces it, and the sum is compared with what the
 * corner would get if nothing were in the way.
 */
#include "Shade.h"

#include "Finish.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace tolvex {

namespace {

constexpr int directions = 56;
constexpr int mapSize = 192;

// The mesh's depth as seen from a distant light.
class DepthMap {
public:
    DepthMap(const Mesh& mesh, Vector3 towards) : up(towards) {
        // The helper axis must not be nearly parallel to `up`, or the cross product would almost
        // vanish.
        right = Cross(up, std::abs(up.y) > 0.9F ? Vector3(1, 0, 0) : Vector3(0, 1, 0)).Normalized();
        back = Cross(right, up);
        // Seen scales by `reach`, so this must be complete before the first triangle is drawn.
        for (const Vector3& corner : mesh.positions)
            reach = std::max({reach, std::abs(Dot(corner, right)), std::abs(Dot(corner, back))});
        // Cells that no triangle covers keep this value and count as lit.
        depths.assign(std::size_t(mapSize * mapSize), std::numeric_limits<float>::lowest());
        const auto& triangles = mesh.parts.front();
        for (std::size_t i = 0; i < triangles.size(); i += 3)
            Draw(Seen(mesh.positions[triangles[i]]), Seen(mesh.positions[triangles[i + 1]]),
                 Seen(mesh.positions[triangles[i + 2]]));
    }

    bool IsLit(Vector3 place) const {
        // Larger z is closer to the light. Below a surface at 0.50, a place at 0.49 is still lit
        // and one at 0.48 isn't.
        const Vector3 seen = Seen(place);
        return depths[std::size_t(Clamp(seen.y) * mapSize + Clamp(seen.x))] < seen.z + 0.012F;
    }

private:
    static int Clamp(float value) { return std::clamp(int(value), 0, mapSize - 1); }

    Vector3 Seen(Vector3 place) const {
        // Slightly less than half the map, so that the outermost corners land inside it, at 1.92
        // and 190.08 of 192.
        const float scale = mapSize * 0.49F / reach;
        return {Dot(place, right) * scale + mapSize * 0.5F, Dot(place, back) * scale + mapSize * 0.5F, Dot(place, up)};
    }

    void Draw(Vector3 a, Vector3 b, Vector3 c) {
        const float area = (b.x - a.x) * (c.y - a.y) - (c.x - a.x) * (b.y - a.y);
        if (std::abs(area) < 1e-6F) return;
        for (int y = Clamp(std::min({a.y, b.y, c.y})); y <= Clamp(std::max({a.y, b.y, c.y})); ++y)
            for (int x = Clamp(std::min({a.x, b.x, c.x})); x <= Clamp(std::max({a.x, b.x, c.x})); ++x) {
                const float px = float(x) + 0.5F;
                const float py = float(y) + 0.5F;
                // The weights of b and c at the cell's center. Dividing by the signed area makes
                // them positive inside for either winding, so triangles that face away also cast
                // shade.
                const float ofB = ((px - a.x) * (c.y - a.y) - (c.x - a.x) * (py - a.y)) / area;
                const float ofC = ((b.x - a.x) * (py - a.y) - (px - a.x) * (b.y - a.y)) / area;
                if (ofB < 0 || ofC < 0 || ofB + ofC > 1) continue;
                float& depth = depths[std::size_t(y * mapSize + x)];
                depth = std::max(depth, a.z + ofB * (b.z - a.z) + ofC * (c.z - a.z));
            }
    }

    Vector3 up;
    Vector3 right;
    Vector3 back;
    float reach = 0.01F;
    std::vector<float> depths;
};

}

void AddShade(Mesh& mesh) {
    std::vector<float> light(mesh.positions.size());
    std::vector<float> most(mesh.positions.size());
    for (int i = 0; i < directions; ++i) {
        // Evenly distributed over a sphere.
        const float y = 1 - 2 * (float(i) + 0.5F) / float(directions);
        // The golden angle in radians, while y falls in equal steps from 0.98 to -0.98.
        const float turn = float(i) * 2.399963F;
        const float wide = std::sqrt(1 - y * y);
        const Vector3 way(wide * std::cos(turn), y, wide * std::sin(turn));
        const DepthMap map(mesh, way);
        for (std::size_t corner = 0; corner < mesh.positions.size(); ++corner) {
            const float facing = Dot(mesh.normals[corner], way);
            if (facing <= 0) continue;
            most[corner] += facing;
            // Lifted 2.5 cm off the surface, so that a corner isn't shaded by its own triangles.
            const Vector3 place = mesh.positions[corner] + mesh.normals[corner] * 0.025F;
            // The floor reflects less light, and none where it is covered.
            const float from = y > 0 ? 1 : 0.6F * (1 - std::exp(-std::max(place.y, 0.F) * 5));
            // Light from below counts 0 at the floor, 0.38 at a height of 0.2 and almost 0.6 far
            // above, while `most` takes it in full. So undersides darken even in the open.
            if (map.IsLit(place)) light[corner] += facing * from;
        }
    }
    for (std::size_t corner = 0; corner < mesh.positions.size(); ++corner) {
        UiColor& color = mesh.colors[corner];
        if (most[corner] <= 0 || Finish::Shines(color)) continue;
        // With half of the light 0.73 is left, so 200 becomes 146. Alpha isn't changed, as it
        // holds the kind and wear of the surface.
        const float left = 0.3F + 0.7F * std::pow(light[corner] / most[corner], 0.7F);
        color.r = std::uint8_t(float(color.r) * left);
        color.g = std::uint8_t(float(color.g) * left);
        color.b = std::uint8_t(float(color.b) * left);
    }
}

}
