/*
 * Builds triangle meshes from sheets, boxes and copies of other pieces. Sheets and boxes end in
 * AddCorner, which appends to four arrays of equal length, and AddTriangle, which appends indices
 * to the mesh's first part. Each shape adds its own corners; Join appends another piece with its
 * indices shifted, and Weld merges equal corners at the end.
 */
#include "Piece.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <numeric>
#include <utility>

namespace tolvex {

namespace {

bool Same(Vector3 a, Vector3 b) {
    return (a - b).Length() < 1e-5F;
}

// Normals of all corners, line by line. Lines that are a single point or closed have no seam.
std::vector<Vector3> NormalsOf(const std::vector<Piece::Line>& lines) {
    const std::size_t columns = lines.front().size();
    std::vector<Vector3> normals(lines.size() * columns);
    for (std::size_t row = 0; row + 1 < lines.size(); ++row)
        for (std::size_t column = 0; column + 1 < columns; ++column) {
            // The cross product of a square's diagonals is twice as long as its area, so larger
            // squares weigh more in the sum. A unit square with columns along x and lines along y
            // gives (0, 0, -2). Between two copies of a line it is zero, so each copy keeps only
            // the normals of its own side and the edge stays sharp.
            const Vector3 normal =
                Cross(lines[row + 1][column + 1] - lines[row][column], lines[row][column + 1] - lines[row + 1][column]);
            for (const std::size_t corner : {row * columns + column, (row + 1) * columns + column})
                for (const std::size_t beside : {corner, corner + 1})
                    normals[beside] += normal;
        }
    // Corners at the same place would otherwise be lit differently. At a tip, all corners of the
    // line get their common sum; on a closed line, the two ends do. The sums aren't normalized
    // yet; AddSheet does that.
    for (std::size_t row = 0; row < lines.size(); ++row) {
        const auto first = normals.begin() + std::ptrdiff_t(row * columns);
        const auto last = first + std::ptrdiff_t(columns) - 1;
        const Piece::Line& line = lines[row];
        if (std::ranges::all_of(line, [&](Vector3 point) { return Same(point, line.front()); }))
            std::fill(first, last + 1, std::accumulate(first, last + 1, Vector3()));
        else if (Same(line.front(), line.back()))
            *first = *last = *first + *last;
    }
    return normals;
}

}

std::vector<std::uint32_t>& Piece::Triangles() {
    if (mesh.parts.empty()) mesh.parts.emplace_back();
    return mesh.parts.front();
}

std::uint32_t Piece::AddCorner(Vector3 position, Vector3 normal, Vector2 uv) {
    mesh.positions.push_back(position);
    mesh.normals.push_back(normal);
    mesh.uvs.push_back(uv);
    mesh.colors.push_back(made);
    return static_cast<std::uint32_t>(mesh.positions.size() - 1);
}

// Where a square shrinks to a triangle, as at the tip of a sheet, its empty half is dropped here.
// The corners stay until Weld, which keeps only those that a triangle uses.
void Piece::AddTriangle(std::uint32_t a, std::uint32_t b, std::uint32_t c) {
    const auto& at = mesh.positions;
    if (Same(at[a], at[b]) || Same(at[b], at[c]) || Same(at[a], at[c])) return;
    Triangles().insert(Triangles().end(), {a, b, c});
}

// Adds two triangles for each square between `rows` lines with `columns` corners each, starting at corner `first`.
void Piece::AddSquares(std::uint32_t first, std::size_t rows, std::size_t columns) {
    const auto wide = static_cast<std::uint32_t>(columns);
    for (std::uint32_t row = 0; row + 1 < rows; ++row)
        for (std::uint32_t column = 0; column + 1 < wide; ++column) {
            // With 3 columns and `first` 10, the first square becomes (10, 13, 11) and (13, 14,
            // 11).
            const std::uint32_t low = first + row * wide + column;
            AddTriangle(low, low + wide, low + 1);
            AddTriangle(low + wide, low + wide + 1, low + 1);
        }
}

void Piece::AddSheet(const std::vector<Line>& lines, Grain grain) {
    const std::size_t columns = lines.front().size();
    const std::vector<Vector3> normals = NormalsOf(lines);
    // Using the longest line for all lines gives a column the same texture coordinate everywhere,
    // so the grain stays straight where the sheet narrows.
    std::vector<float> along(columns); // each corner's distance from the first, on the longest line
    for (const Line& line : lines) {
        float length = 0;
        for (std::size_t column = 1; column < columns; ++column) {
            length += (line[column] - line[column - 1]).Length();
            along[column] = std::max(along[column], length);
        }
    }
    const auto first = static_cast<std::uint32_t>(mesh.positions.size());
    float up = 0;
    for (std::size_t row = 0; row < lines.size(); ++row) {
        float step = 0;
        // The largest step of a column counts for the whole line. The first line has none below it
        // and stays at 0.
        for (std::size_t column = 0; row > 0 && column < columns; ++column)
            step = std::max(step, (lines[row][column] - lines[row - 1][column]).Length());
        up += step;
        for (std::size_t column = 0; column < columns; ++column)
            AddCorner(lines[row][column], normals[row * columns + column].Normalized(),
                      grain == Grain::Along ? Vector2{along[column], up} : Vector2{up, along[column]});
    }
    AddSquares(first, lines.size(), columns);
}

// A flat rectangle. `across` and `up` point from its center to its edges; the grain runs along the longer one.
void Piece::AddFace(Vector3 middle, Vector3 across, Vector3 up) {
    const Vector3 normal = Cross(up, across).Normalized();
    const float width = across.Length() * 2;
    const float height = up.Length() * 2;
    // An uncut side may be up to 1.3 times the longest edge: with 0.45, a side of 0.58 stays whole
    // and one of 0.6 is cut in two. Zero or less turns cutting off.
    const auto cuts = [&](float length) {
        return longestEdge > 0 ? std::max(1, int(std::ceil(length / longestEdge - 0.3F))) : 1;
    };
    const int columns = cuts(width);
    const int rows = cuts(height);
    const auto first = static_cast<std::uint32_t>(mesh.positions.size());
    for (int row = 0; row <= rows; ++row)
        for (int column = 0; column <= columns; ++column) {
            const float x = float(column) / float(columns) * 2 - 1;
            const float y = float(row) / float(rows) * 2 - 1;
            const Vector2 place{x * width / 2, y * height / 2};
            AddCorner(middle + across * x + up * y, normal, width >= height ? place : Vector2{place.y, place.x});
        }
    AddSquares(first, std::size_t(rows) + 1, std::size_t(columns) + 1);
}

void Piece::AddBox(Vector3 size, float round) {
    const Vector3 outer = size * 0.5F;
    const float thinnest = std::min({size.x, size.y, size.z});
    // Thin objects need no rounded edges and fewer corners for lighting.
    const bool thin = thinnest < (coarse ? 0.25F : 0.03F);
    // Less than half of the thinnest side keeps `inner` above zero: for a board 0.04 thick, 0.03
    // is reduced to 0.0196.
    round = thin ? 0 : std::min(round, thinnest * 0.49F);
    // Changed only for the faces of this box; the usual value must be put back before the first
    // return.
    const float usual = std::exchange(longestEdge, thin || coarse ? longestEdge * 3 : longestEdge);
    const Vector3 inner = outer - Vector3(round, round, round);
    const std::array<Vector3, 3> axes{Vector3(1, 0, 0), {0, 1, 0}, {0, 0, 1}};
    // The corner of the box that belongs to this face.
    const auto corner = [&](std::size_t face, Vector3 sign) {
        // A box corner is made separately for each face that meets there, pushed out along that
        // face's axis only. It keeps the normal of the flat face, so that light blends across the
        // narrow strip between two faces.
        const Vector3 place = inner * sign + axes[face] * sign * round;
        return AddCorner(place, axes[face] * sign,
                         face == 0 ? Vector2{place.z, place.y} : Vector2{place.x, place.y + place.z});
    };
    for (std::size_t face = 0; face < 3; ++face) {
        const std::size_t next = (face + 1) % 3;
        const std::size_t last = (face + 2) % 3;
        for (const float side : {-1.F, 1.F}) {
            // `across` changes its sign with the side and `up` doesn't, so both normals point
            // outwards: for face 0, y × z is x, and y × -z is -x.
            AddFace(axes[face] * outer * side, axes[last] * inner * side, axes[next] * inner);
            if (round <= 0) continue;
            // The edge between this face and the next.
            for (const float other : {-1.F, 1.F}) {
                // Zero along the last axis, in which this edge runs; that axis is then subtracted
                // and added for the two ends.
                const Vector3 sign = axes[face] * side + axes[next] * other;
                const std::uint32_t a = corner(face, sign - axes[last]);
                const std::uint32_t b = corner(next, sign - axes[last]);
                const std::uint32_t c = corner(next, sign + axes[last]);
                const std::uint32_t d = corner(face, sign + axes[last]);
                if (side * other > 0) {
                    AddTriangle(a, b, c);
                    AddTriangle(a, c, d);
                } else {
                    AddTriangle(a, c, b);
                    AddTriangle(a, d, c);
                }
            }
        }
    }
    longestEdge = usual;
    if (round <= 0) return;
    for (int i = 0; i < 8; ++i) {
        // The bits of i choose the signs: 5 gives (1, -1, 1). An odd number of negative signs
        // mirrors the corner, so the triangle needs the opposite order to face outwards. The edges
        // above follow the same rule.
        const Vector3 sign(i & 1 ? 1.F : -1.F, i & 2 ? 1.F : -1.F, i & 4 ? 1.F : -1.F);
        const std::uint32_t a = corner(0, sign);
        const std::uint32_t b = corner(1, sign);
        const std::uint32_t c = corner(2, sign);
        if (sign.x * sign.y * sign.z > 0)
            AddTriangle(a, b, c);
        else
            AddTriangle(a, c, b);
    }
}

// `other` must be a different piece, because it is read while this mesh grows. No component of the
// scale may be 0.
void Piece::Join(const Piece& other, const Place& place) {
    const auto first = static_cast<std::uint32_t>(mesh.positions.size());
    const Vector3 scale = place.scale;
    for (std::size_t i = 0; i < other.mesh.positions.size(); ++i) {
        const Vector3 normal = other.mesh.normals[i];
        mesh.positions.push_back(place.position + place.rotation * (other.mesh.positions[i] * scale));
        // Dividing by the scale, not multiplying, keeps normals at right angles to a surface that
        // is stretched unevenly.
        mesh.normals.push_back(
            (place.rotation * Vector3(normal.x / scale.x, normal.y / scale.y, normal.z / scale.z)).Normalized());
    }
    mesh.uvs.insert(mesh.uvs.end(), other.mesh.uvs.begin(), other.mesh.uvs.end());
    mesh.colors.insert(mesh.colors.end(), other.mesh.colors.begin(), other.mesh.colors.end());
    if (other.mesh.parts.empty()) return;
    // One or three mirrored axes turn triangles inside out, two don't. Swapping two corners turns
    // them back.
    const bool mirrored = scale.x * scale.y * scale.z < 0;
    const auto& triangles = other.mesh.parts.front();
    for (std::size_t i = 0; i < triangles.size(); i += 3)
        Triangles().insert(Triangles().end(), {first + triangles[i], first + triangles[i + (mirrored ? 2 : 1)],
                                               first + triangles[i + (mirrored ? 1 : 2)]});
}

// Rebuilds the mesh from its triangles, so it needs a part. Bones aren't carried over: weld before
// Machine::Bind.
void Piece::Weld() {
    const Mesh old = std::exchange(mesh, {});
    std::map<std::array<int, 12>, std::uint32_t> known;
    // Positions and texture coordinates are compared in steps of half a millimetre: 0.1234 and
    // 0.1236 both become 247. Normals are divided by 20 first, which makes their steps 0.01.
    const auto step = [](float value) { return int(std::lround(value * 2000)); };
    for (const std::uint32_t corner : old.parts.front()) {
        const Vector3 p = old.positions[corner];
        const Vector3 n = old.normals[corner];
        const Vector2 uv = old.uvs[corner];
        const UiColor color = old.colors[corner];
        const std::array key{step(p.x),  step(p.y),  step(p.z),    step(n.x / 20), step(n.y / 20), step(n.z / 20),
                             step(uv.x), step(uv.y), int(color.r), int(color.g),   int(color.b),   int(color.a)};
        // An equal corner keeps its earlier number; a new one gets the number that AddCorner is
        // about to give it.
        const auto [found, isNew] = known.emplace(key, std::uint32_t(mesh.positions.size()));
        if (isNew) {
            made = color;
            AddCorner(p, n, uv);
        }
        Triangles().push_back(found->second);
    }
}

}
