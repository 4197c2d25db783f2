/*
 * Builds meshes from boxes, round bodies, planes and single triangles. Flat sides go through
 * AddFace, which can divide them into a grid, and round bodies describe a profile that AddTurned
 * rotates. Both end in AddCorner, which applies the current place, height limit, texture area and
 * colour, and in AddTriangle, which appends to the current part. These settings must therefore be
 * set before a body is added and do not change earlier ones. Finish hands the mesh over and begins
 * an empty one, but keeps the settings.
 */
#include "base/engine/MeshBuilder.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>

namespace tolvex {

std::uint32_t MeshBuilder::AddCorner(Vector3 position, Vector3 normal, Vector2 uv) {
    // Rotates before moving, so that a body turns around its own origin.
    Vector3 corner = place.position + place.rotation * position;
    // Raises the corner instead of cutting triangles: with a limit of 0, a corner at -0.3 lands at
    // 0 and the body is flattened there. The limit applies to the height in the finished mesh,
    // after placing.
    corner.y = std::max(corner.y, lowest);
    mesh->positions.push_back(corner);
    mesh->normals.push_back(place.rotation * normal);
    mesh->uvs.push_back({picture.x + uv.x * picture.width, picture.y + uv.y * picture.height});
    mesh->colors.emplace_back(color);
    return static_cast<std::uint32_t>(mesh->positions.size() - 1);
}

void MeshBuilder::AddTriangle(std::uint32_t a, std::uint32_t b, std::uint32_t c) {
    // Creates missing parts on demand: a first triangle in part 2 also creates the empty parts 0
    // and 1.
    if (mesh->parts.size() <= part) mesh->parts.resize(part + 1);
    mesh->parts[part].insert(mesh->parts[part].end(), {a, b, c});
}

// Adds a flat face. The corners may run in either direction.
void MeshBuilder::AddFace(std::span<const Vector3> corners, Vector3 normal) {
    // Has four entries, so a face has three or four corners. Corner 0 is the lower left one of the
    // picture and corner 1 the upper left one.
    constexpr std::array<Vector2, 4> uvs{Vector2{0, 1}, {0, 0}, {1, 0}, {1, 1}};
    // For a triangle, 3 % 3 is 0, which avoids reading beyond its corners; `across` is then 0.
    const float across = (corners[3 % corners.size()] - corners[0]).Length();
    const float along = (corners[1] - corners[0]).Length();
    // With a longest edge of 1, a face 2.5 across and 1 along becomes 3 columns and 1 row.
    if (longestEdge > 0 && corners.size() == 4 && std::max(across, along) > longestEdge)
        return AddGrid(corners, normal, static_cast<int>(std::ceil(across / longestEdge)),
                       static_cast<int>(std::ceil(along / longestEdge)));
    std::vector<std::uint32_t> added;
    for (std::size_t i = 0; i < corners.size(); ++i)
        added.push_back(AddCorner(corners[i], normal, uvs[i]));
    // The cross product points the same way as the normal if the corners run clockwise as seen
    // from the front. Otherwise each triangle swaps its last two corners.
    const bool clockwise = Dot(Cross(corners[1] - corners[0], corners[2] - corners[0]), normal) > 0;
    // All triangles start at corner 0: four corners give 0 1 2 and 0 2 3.
    for (std::size_t i = 2; i < added.size(); ++i)
        AddTriangle(added[0], clockwise ? added[i - 1] : added[i], clockwise ? added[i] : added[i - 1]);
}

// Neighbouring cells share corners, so that each corner is lit only once.
void MeshBuilder::AddGrid(std::span<const Vector3> corners, Vector3 normal, int columns, int rows) {
    const bool clockwise = Dot(Cross(corners[1] - corners[0], corners[2] - corners[0]), normal) > 0;
    std::vector<std::uint32_t> added;
    for (int row = 0; row <= rows; ++row)
        for (int column = 0; column <= columns; ++column) {
            const Vector2 at{float(column) / float(columns), float(row) / float(rows)};
            // Rows lead from corner 0 to corner 1, columns from corner 0 to corner 3. This local
            // `place` is still in the body's coordinates; AddCorner applies the member of the same
            // name.
            const Vector3 place = Lerp(Lerp(corners[0], corners[3], at.x), Lerp(corners[1], corners[2], at.x), at.y);
            added.push_back(AddCorner(place, normal, {at.x, 1 - at.y}));
            // A cell is drawn when its last corner is added, because only then do all four exist.
            if (row == 0 || column == 0) continue;
            const std::uint32_t last = added.back();
            // A row has columns + 1 corners. With 2 columns, corner 4 lies next to corner 1 of the
            // previous row, and the cell uses 0, 1, 3 and 4.
            const std::uint32_t above = last - static_cast<std::uint32_t>(columns) - 1;
            AddTriangle(above - 1, clockwise ? last - 1 : last, clockwise ? last : last - 1);
            AddTriangle(above - 1, clockwise ? last : above, clockwise ? above : last);
        }
}

void MeshBuilder::AddBox(Vector3 size, float bevel) {
    const Vector3 outer = size * 0.5F;
    // The bevel must stay below half of the shortest side, or the inner size becomes negative.
    // Without a bevel, both sizes are equal and the six sides meet.
    const Vector3 inner = outer - Vector3(bevel, bevel, bevel);
    const auto sign = [](int i) { return i == 0 ? -1.F : 1.F; };
    // Repeats for each rotation of the axes a, b and c; `at` converts lengths along them back to x, y and z.
    for (int axis = 0; axis < 3; ++axis) {
        const auto at = [axis](float a, float b, float c) {
            return axis == 0 ? Vector3(a, b, c) : axis == 1 ? Vector3(c, a, b) : Vector3(b, c, a);
        };
        // The reverse of `at`: for axis 1, a is y, b is z and c is x.
        const auto of = [axis](Vector3 v, int which) {
            const std::array<float, 3> parts{v.x, v.y, v.z};
            return parts[static_cast<std::size_t>((axis + which) % 3)];
        };
        const float a = of(outer, 0);
        const float ia = of(inner, 0);
        const float b = of(outer, 1);
        const float ib = of(inner, 1);
        const float ic = of(inner, 2);
        for (int i = 0; i < 2; ++i) {
            const float s = sign(i);
            // The side lies at full distance along a, but is shortened by the bevel along b and c.
            // Mirroring it with s reverses the corners, which AddFace corrects.
            const std::array face{at(s * a, -ib, -ic), at(s * a, ib, -ic), at(s * a, ib, ic), at(s * a, -ib, ic)};
            AddFace(face, at(s, 0, 0));
            if (bevel <= 0) continue;
            // Each axis adds only the four edges between its a and b sides, so the three axes give
            // all 12 without repeating one.
            for (int j = 0; j < 2; ++j) {
                const float t = sign(j);
                const std::array edge{at(s * a, t * ib, -ic), at(s * ia, t * b, -ic), at(s * ia, t * b, ic),
                                      at(s * a, t * ib, ic)};
                AddFace(edge, at(s, t, 0).Normalized());
            }
        }
    }
    if (bevel <= 0) return;
    for (int corner = 0; corner < 8; ++corner) {
        // The bits of the number choose the signs: 5 is binary 101 and gives +x, -y, +z. The
        // triangle closes the gap between three cut edges.
        const Vector3 s(sign(corner & 1), sign(corner >> 1 & 1), sign(corner >> 2 & 1));
        const std::array face{s * Vector3(outer.x, inner.y, inner.z), s * Vector3(inner.x, outer.y, inner.z),
                              s * Vector3(inner.x, inner.y, outer.z)};
        AddFace(face, s.Normalized());
    }
}

// The profile needs at least two points. Listing it from top to bottom would turn both the normals
// and the triangles inwards.
void MeshBuilder::AddTurned(std::span<const Vector2> profile, int segments, Vector3 scale) {
    // Turns a stretch of the profile by a quarter, so that an upward one points away from the
    // axis.
    const auto sideways = [](Vector2 from, Vector2 to) {
        const Vector2 along = to - from;
        return Vector2{along.y, -along.x};
    };
    std::vector<Vector2> normals;
    for (std::size_t i = 0; i < profile.size(); ++i) {
        Vector2 normal;
        // The sum favours the longer neighbour, since neither is normalized. A repeated point adds
        // a stretch of length 0, so each copy takes the normal of one side only, which makes the
        // edge sharp.
        if (i > 0) normal += sideways(profile[i - 1], profile[i]);
        if (i + 1 < profile.size()) normal += sideways(profile[i], profile[i + 1]);
        normals.push_back(normal);
    }
    const auto first = static_cast<std::uint32_t>(mesh->positions.size());
    const auto rows = static_cast<std::uint32_t>(profile.size());
    // Runs one step further than the segments: the last column lies on the first, but needs 1
    // instead of 0 as its texture coordinate.
    for (int segment = 0; segment <= segments; ++segment) {
        const float turn = static_cast<float>(segment) / static_cast<float>(segments);
        const float x = std::cos(turn * 2 * Pi);
        const float z = std::sin(turn * 2 * Pi);
        for (std::uint32_t row = 0; row < rows; ++row) {
            const Vector2 point = profile[row];
            const Vector2 normal = normals[row];
            // Normals are divided by the scale where positions are multiplied, which keeps them
            // perpendicular to a stretched surface. No scale may be 0.
            const Vector3 outwards(normal.x * x / scale.x, normal.y / scale.y, normal.x * z / scale.z);
            AddCorner(Vector3(point.x * x, point.y, point.x * z) * scale, outwards.Normalized(),
                      {turn, 1 - static_cast<float>(row) / static_cast<float>(rows - 1)});
        }
    }
    for (std::uint32_t segment = 0; segment < static_cast<std::uint32_t>(segments); ++segment) {
        for (std::uint32_t row = 0; row + 1 < rows; ++row) {
            if (profile[row] == profile[row + 1]) continue;
            // Corners are stored column by column: with 4 rows, row 1 of segment 2 is first + 9.
            const std::uint32_t low = first + segment * rows + row;
            const std::uint32_t next = low + rows;
            // On the axis, the corners of neighbouring columns coincide, so one of the two
            // triangles would have no area and is left out.
            if (profile[row].x > 0) AddTriangle(low, low + 1, next);
            if (profile[row + 1].x > 0) AddTriangle(low + 1, next + 1, next);
        }
    }
}

void MeshBuilder::AddBall(Vector3 radii, int segments) {
    // A half circle of radius 1 from the lower to the upper pole, which AddTurned scales by the
    // radii. 24 segments give 13 points, 15 degrees apart.
    std::vector<Vector2> profile;
    for (int i = 0; i <= segments / 2; ++i) {
        const float angle = Pi * (static_cast<float>(i) / static_cast<float>(segments / 2) - 0.5F);
        // The cosine of a rounded right angle is not exactly 0, but AddTurned needs exactly 0 to
        // recognise the axis.
        const bool pole = i == 0 || i == segments / 2;
        profile.push_back({pole ? 0 : std::cos(angle), std::sin(angle)});
    }
    AddTurned(profile, segments, radii);
}

void MeshBuilder::AddTube(float lowerRadius, float upperRadius, float height, int segments) {
    const Vector2 low{lowerRadius, -height / 2};
    const Vector2 high{upperRadius, height / 2};
    // Doubled points separate the lids from the side with sharp edges. An upper radius of 0 gives
    // a cone, because stretches without length are skipped.
    const std::array profile{Vector2{0, low.y}, low, low, high, high, Vector2{0, high.y}};
    AddTurned(profile, segments);
}

void MeshBuilder::AddCapsule(float radius, float height, int segments) {
    std::vector<Vector2> profile;
    // At least 4 segments are needed, since the division below requires one step.
    const int steps = segments / 4;
    for (int half = -1; half <= 1; half += 2) {
        for (int i = 0; i <= steps; ++i) {
            // The lower half runs from the pole to the rim, the upper one back to the pole, so
            // that the profile rises throughout. The height includes both ends: radius 0.5 and
            // height 2 put the rims at -0.5 and 0.5 and the poles at -1 and 1.
            const float part = static_cast<float>(half < 0 ? steps - i : i) / static_cast<float>(steps);
            const float angle = part * Pi / 2;
            profile.push_back({part == 1 ? 0 : radius * std::cos(angle),
                               static_cast<float>(half) * (height / 2 - radius + radius * std::sin(angle))});
        }
    }
    AddTurned(profile, segments);
}

void MeshBuilder::AddPlane(Vector2 size) {
    const float x = size.x / 2;
    const float z = size.y / 2;
    const std::array face{Vector3(-x, 0, -z), Vector3(-x, 0, z), Vector3(x, 0, z), Vector3(x, 0, -z)};
    AddFace(face, {0, 1, 0});
}

std::shared_ptr<Mesh> MeshBuilder::Finish() {
    mesh->positions.shrink_to_fit();
    mesh->normals.shrink_to_fit();
    mesh->uvs.shrink_to_fit();
    mesh->colors.shrink_to_fit();
    for (auto& part : mesh->parts)
        part.shrink_to_fit();
    // The new mesh lets the builder be used again without changing the one returned. Corner
    // indices start at 0 again.
    return std::exchange(mesh, std::make_shared<Mesh>());
}

}
