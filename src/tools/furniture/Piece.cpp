#include "Piece.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <numeric>
#include <utility>

namespace tolvex {

namespace {

constexpr float degree = Pi / 180;

bool Same(Vector3 a, Vector3 b) {
    return (a - b).Length() < 1e-5F;
}

constexpr int Fewer(int segments, bool coarse) {
    return coarse ? std::max(5, segments * 5 / 9) : segments;
}

// A rectangle with round corners, seen from above, from x towards z and back to its first point.
Piece::Line Outline(float width, float depth, float corner, int steps, float height) {
    Piece::Line line;
    corner = std::clamp(corner, 0.001F, std::min(width, depth) / 2);
    for (int quarter = 0; quarter < 4; ++quarter) {
        const float x = (quarter == 0 || quarter == 3 ? 1.F : -1.F) * (width / 2 - corner);
        const float z = (quarter < 2 ? 1.F : -1.F) * (depth / 2 - corner);
        for (int i = 0; i <= steps; ++i) {
            const float angle = (float(quarter) + float(i) / float(steps)) * Pi / 2;
            line.emplace_back(x + corner * std::cos(angle), height, z + corner * std::sin(angle));
        }
    }
    line.push_back(line.front());
    return line;
}

// The path with an arc in place of each inner corner.
Piece::Line Bent(const Piece::Line& path, float radius, float step) {
    if (radius <= 0 || path.size() < 3) return path;
    Piece::Line bent{path.front()};
    for (std::size_t i = 1; i + 1 < path.size(); ++i) {
        const Vector3 in = path[i] - path[i - 1];
        const Vector3 out = path[i + 1] - path[i];
        const float turn = std::acos(std::clamp(Dot(in.Normalized(), out.Normalized()), -1.F, 1.F));
        const float reach = std::min({radius, in.Length() * 0.49F, out.Length() * 0.49F});
        const Vector3 from = path[i] - in.Normalized() * reach;
        const Vector3 to = path[i] + out.Normalized() * reach;
        const int steps = std::max(1, int(std::ceil(turn / (step * degree))));
        for (int step = 0; step <= steps; ++step) {
            const float t = float(step) / float(steps);
            bent.push_back(Lerp(Lerp(from, path[i], t), Lerp(path[i], to, t), t));
        }
    }
    bent.push_back(path.back());
    return bent;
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

void Piece::AddTriangle(std::uint32_t a, std::uint32_t b, std::uint32_t c) {
    const auto& at = mesh.positions;
    if (Same(at[a], at[b]) || Same(at[b], at[c]) || Same(at[a], at[c])) return;
    Triangles().insert(Triangles().end(), {a, b, c});
}

void Piece::AddSheet(const std::vector<Line>& lines, Grain grain) {
    const std::size_t rows = lines.size();
    const std::size_t columns = lines.front().size();
    std::vector<Vector3> normals(rows * columns);
    std::vector<float> along(columns);
    std::vector<float> up(rows);
    for (std::size_t row = 0; row < rows; ++row) {
        float length = 0;
        for (std::size_t column = 1; column < columns; ++column) {
            length += (lines[row][column] - lines[row][column - 1]).Length();
            along[column] = std::max(along[column], length);
        }
    }
    for (std::size_t row = 0; row + 1 < rows; ++row) {
        float highest = 0;
        for (std::size_t column = 0; column < columns; ++column)
            highest = std::max(highest, (lines[row + 1][column] - lines[row][column]).Length());
        up[row + 1] = up[row] + highest;
        for (std::size_t column = 0; column + 1 < columns; ++column) {
            const Vector3 normal =
                Cross(lines[row + 1][column + 1] - lines[row][column], lines[row][column + 1] - lines[row + 1][column]);
            for (const std::size_t corner : {row * columns + column, (row + 1) * columns + column})
                for (const std::size_t beside : {corner, corner + 1})
                    normals[beside] += normal;
        }
    }
    for (std::size_t row = 0; row < rows; ++row) {
        const auto first = normals.begin() + std::ptrdiff_t(row * columns);
        const Line& line = lines[row];
        if (std::ranges::all_of(line, [&](Vector3 point) { return Same(point, line.front()); })) {
            Vector3 sum;
            std::for_each_n(first, columns, [&](Vector3 normal) { sum += normal; });
            std::fill_n(first, columns, sum);
        } else if (Same(line.front(), line.back())) {
            *first = first[std::ptrdiff_t(columns) - 1] = *first + first[std::ptrdiff_t(columns) - 1];
        }
    }
    const auto begin = static_cast<std::uint32_t>(mesh.positions.size());
    for (std::size_t row = 0; row < rows; ++row)
        for (std::size_t column = 0; column < columns; ++column)
            AddCorner(lines[row][column], normals[row * columns + column].Normalized(),
                      grain == Grain::Along ? Vector2{along[column], up[row]} : Vector2{up[row], along[column]});
    const auto wide = static_cast<std::uint32_t>(columns);
    for (std::uint32_t row = 0; row + 1 < rows; ++row)
        for (std::uint32_t column = 0; column + 1 < wide; ++column) {
            const std::uint32_t low = begin + row * wide + column;
            AddTriangle(low, low + wide, low + 1);
            AddTriangle(low + wide, low + wide + 1, low + 1);
        }
}

// A flat rectangle; `across` and `up` lead from its middle to its edges, and its grain runs along the longer of them.
void Piece::AddFace(Vector3 middle, Vector3 across, Vector3 up) {
    const Vector3 normal = Cross(up, across).Normalized();
    const float width = across.Length() * 2;
    const float height = up.Length() * 2;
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
    const auto wide = static_cast<std::uint32_t>(columns + 1);
    for (std::uint32_t row = 0; row < std::uint32_t(rows); ++row)
        for (std::uint32_t column = 0; column + 1 < wide; ++column) {
            const std::uint32_t low = first + row * wide + column;
            AddTriangle(low, low + wide, low + 1);
            AddTriangle(low + wide, low + wide + 1, low + 1);
        }
}

void Piece::AddBox(Vector3 size, float round) {
    const Vector3 outer = size * 0.5F;
    const float thinnest = std::min({size.x, size.y, size.z});
    // Nobody sees the edges of a thin thing, nor how light changes along it.
    const bool thin = thinnest < (coarse ? 0.25F : 0.03F);
    round = thin ? 0 : std::min(round, thinnest * 0.49F);
    const float usual = std::exchange(longestEdge, thin || coarse ? longestEdge * 3 : longestEdge);
    const Vector3 inner = outer - Vector3(round, round, round);
    const std::array<Vector3, 3> axes{Vector3(1, 0, 0), {0, 1, 0}, {0, 0, 1}};
    // A corner of the box as the face that looks along an axis has it.
    const auto corner = [&](std::size_t face, Vector3 sign) {
        const Vector3 place = inner * sign + axes[face] * sign * round;
        return AddCorner(place, axes[face] * sign,
                         face == 0 ? Vector2{place.z, place.y} : Vector2{place.x, place.y + place.z});
    };
    for (std::size_t face = 0; face < 3; ++face) {
        const std::size_t next = (face + 1) % 3;
        const std::size_t last = (face + 2) % 3;
        for (const float side : {-1.F, 1.F}) {
            AddFace(axes[face] * outer * side, axes[last] * inner * side, axes[next] * inner);
            if (round <= 0) continue;
            // The edge between this face and the next.
            for (const float other : {-1.F, 1.F}) {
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

void Piece::AddTurned(std::span<const Vector2> profile, int segments) {
    segments = Fewer(segments, coarse);
    std::vector<Line> lines;
    for (const Vector2 point : profile) {
        Line& line = lines.emplace_back();
        for (int i = 0; i <= segments; ++i) {
            const float angle = 2 * Pi * float(i) / float(segments);
            line.emplace_back(point.x * std::cos(angle), point.y, point.x * std::sin(angle));
        }
        line.back() = line.front();
    }
    AddSheet(lines);
}

void Piece::AddBall(Vector3 radii, int segments) {
    segments = Fewer(segments, coarse);
    std::vector<Line> lines;
    const int rows = std::max(3, segments / 2);
    for (int row = 0; row <= rows; ++row) {
        const float angle = Pi * (float(row) / float(rows) - 0.5F);
        const float wide = row == 0 || row == rows ? 0 : std::cos(angle);
        Line& line = lines.emplace_back();
        for (int i = 0; i <= segments; ++i) {
            const float turn = 2 * Pi * float(i % segments) / float(segments);
            line.push_back(radii * Vector3(wide * std::cos(turn), std::sin(angle), wide * std::sin(turn)));
        }
    }
    AddSheet(lines);
}

void Piece::AddCapsule(float radius, float height, int segments) {
    std::vector<Vector2> profile;
    const int steps = std::max(coarse ? 1 : 2, segments / (coarse ? 8 : 4));
    for (const float half : {-1.F, 1.F})
        for (int i = 0; i <= steps; ++i) {
            const float angle = float(half < 0 ? steps - i : i) / float(steps) * Pi / 2;
            profile.push_back({radius * (std::abs(angle - Pi / 2) < 1e-4F ? 0 : std::cos(angle)),
                               half * (height / 2 - radius + radius * std::sin(angle))});
        }
    AddTurned(profile, segments);
}

void Piece::AddCushion(Vector3 size, float corner, UiColor seam) {
    const float edge = std::min({size.y * 0.46F, size.x * 0.3F, size.z * 0.3F});
    // Rounder towards the middle, as stuffing makes it.
    const auto outline = [&](float inwards, float height) {
        return Outline(size.x - 2 * inwards, size.z - 2 * inwards, coarse ? corner : corner + std::max(inwards, 0.F),
                       coarse ? 1 : 2, height);
    };
    const auto middle = [](const Line& line, float height) { return Line(line.size(), Vector3(0, height, 0)); };
    const float low = edge * 0.3F;
    const float crown = std::min(size.y * 0.12F, 0.02F);
    const Line top = outline(edge * 1.5F, size.y);
    const float half = std::min(size.x, size.z) / 2;
    const Line inner = outline(std::max(half * 0.72F, edge * 1.5F + 0.001F), size.y + crown * 0.85F);
    if (coarse) return AddSheet({outline(edge * 0.3F, 0), outline(0, size.y - edge), top, middle(top, size.y + crown)});
    AddSheet({middle(top, 0), outline(edge * 0.5F, 0), outline(edge * 0.5F, 0), outline(0, edge * 0.5F),
              outline(0, size.y - edge), outline(low, size.y - low), top, inner, middle(top, size.y + crown)});
    const UiColor cover = std::exchange(made, seam);
    const float at = size.y - edge;
    AddSheet({outline(0.001F, at - 0.009F), outline(-0.007F, at), outline(0.001F, at + 0.009F)});
    made = cover;
}

void Piece::AddPipe(const Line& path, const Pipe& pipe) {
    const Line points = Bent(path, pipe.bend, coarse ? 60 : 32);
    const int sides = coarse ? std::min(pipe.sides, pipe.radius.x > 0.05F    ? 5
                                                    : pipe.radius.x > 0.012F ? 4
                                                                             : 3)
                             : pipe.sides;
    std::vector<Vector2> ring;
    if (pipe.square && coarse) {
        ring = {{1, 1}, {-1, 1}, {-1, -1}, {1, -1}};
    } else if (pipe.square) {
        for (int quarter = 0; quarter < 4; ++quarter)
            for (const float side : {-0.78F, 0.78F}) {
                const float turn = float(quarter) * Pi / 2;
                ring.push_back({std::cos(turn) - side * std::sin(turn), std::sin(turn) + side * std::cos(turn)});
            }
    } else {
        for (int i = 0; i < sides; ++i)
            ring.push_back({std::cos(2 * Pi * float(i) / float(sides)), std::sin(2 * Pi * float(i) / float(sides))});
    }
    ring.push_back(ring.front());

    std::vector<Line> lines;
    Vector3 side;
    for (std::size_t i = 0; i < points.size(); ++i) {
        const Vector3 in = (i > 0 ? points[i] - points[i - 1] : points[1] - points[0]).Normalized();
        const Vector3 out = i + 1 < points.size() ? (points[i + 1] - points[i]).Normalized() : in;
        const Vector3 along = (in + out).Normalized();
        if (i == 0) side = std::abs(in.y) > 0.9F ? Vector3(1, 0, 0) : Vector3(0, 1, 0);
        side = (side - in * Dot(side, in)).Normalized();
        const Vector3 beside = Cross(side, in);
        const float radius = Lerp(pipe.radius.x, pipe.radius.y, float(i) / float(points.size() - 1));
        Line& line = lines.emplace_back();
        for (const Vector2 point : ring) {
            const Vector3 away = (side * point.x + beside * point.y) * radius;
            // Cut where the two directions meet.
            line.push_back(points[i] + away - in * (Dot(away, along) / std::max(Dot(in, along), 0.3F)));
        }
        const bool sharp = i > 0 && i + 1 < points.size() && Dot(in, out) < 0.8F;
        if (sharp) lines.push_back(Line(line));
        side = (side - along * Dot(side, along)).Normalized();
    }
    if (!coarse || pipe.radius.x > 0.03F) {
        lines.insert(lines.begin(), {Line(ring.size(), points.front()), lines.front()});
        lines.insert(lines.end(), {Line(lines.back()), Line(ring.size(), points.back())});
    }
    AddSheet(lines, Grain::Across);
}

// A stalk that bends down, with a pointed leaf to each side at every step.
void Piece::AddFrond(const Leaf& leaf) {
    Vector3 at;
    Line stalk{at};
    for (int i = 1; i <= leaf.fingers; ++i) {
        const float t = float(i) / float(leaf.fingers);
        const float angle = (leaf.lift - leaf.droop * t * t) * degree;
        const Vector3 along(0, std::sin(angle), std::cos(angle));
        const Vector3 up(0, along.z, -along.y);
        at += along * (leaf.length / float(leaf.fingers));
        if (i % 3 == 0 || i == leaf.fingers) stalk.push_back(at);
        const float reach = leaf.width * (0.35F + 0.65F * std::sin(Pi * std::min(t + 0.1F, 0.95F)));
        for (const float side : {-1.F, 1.F}) {
            const Vector3 tip = at + Vector3(side * reach, 0, 0) + along * (reach * 0.8F) - up * (reach * 0.35F);
            const Vector3 half = along * (leaf.length / float(leaf.fingers) * 0.42F);
            const Vector3 middle = Lerp(at, tip, 0.45F);
            AddSheet({{at, middle - half, tip}, {at, middle + half, tip}});
            AddSheet({{at, middle + half, tip}, {at, middle - half, tip}});
        }
    }
    AddPipe(stalk, {.radius = {leaf.width * 0.05F, leaf.width * 0.02F}, .sides = 3});
}

void Piece::AddLeaf(const Leaf& leaf) {
    if (leaf.fingers > 0) return AddFrond(leaf);
    if (leaf.steps == 1) {
        const Vector3 tip = Vector3(0, std::sin(leaf.lift * degree), std::cos(leaf.lift * degree)) * leaf.length;
        const Vector3 middle = tip * 0.45F - Vector3(0, leaf.length * 0.06F, 0);
        const Vector3 half(leaf.width / 2, 0, 0);
        AddSheet({{{}, middle - half, tip}, {{}, middle + half, tip}});
        AddSheet({{{}, middle + half, tip}, {{}, middle - half, tip}});
        return;
    }
    std::vector<Line> lines;
    Vector3 at;
    for (int i = 0; i <= leaf.steps; ++i) {
        const float t = float(i) / float(leaf.steps);
        const float angle = (leaf.lift - leaf.droop * t) * degree;
        const Vector3 along(0, std::sin(angle), std::cos(angle));
        const Vector3 up(0, along.z, -along.y);
        const float half = i == leaf.steps ? 0 : leaf.width / 2 * std::sin(Pi * (0.12F + 0.88F * t));
        lines.push_back(
            {at + Vector3(half, 0, 0) + up * (half * 0.45F), at, at + Vector3(-half, 0, 0) + up * (half * 0.45F)});
        at += along * (leaf.length / float(leaf.steps));
    }
    AddSheet(lines, Grain::Across);
    for (Line& line : lines)
        std::ranges::reverse(line);
    AddSheet(lines, Grain::Across);
}

void Piece::AddBoard(std::span<const Vector2> outline, float thickness) {
    const auto turns = [&](Vector2 a, Vector2 b, Vector2 c) {
        return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x);
    };
    // Cuts off one corner after the other that has no other in it.
    std::vector<std::size_t> left(outline.size());
    std::iota(left.begin(), left.end(), std::size_t{0});
    std::vector<std::array<std::size_t, 3>> cut;
    while (left.size() > 2) {
        std::size_t best = 0;
        for (std::size_t i = 0; i < left.size(); ++i) {
            const std::size_t a = left[(i + left.size() - 1) % left.size()];
            const std::size_t b = left[i];
            const std::size_t c = left[(i + 1) % left.size()];
            if (turns(outline[a], outline[b], outline[c]) <= 0) continue;
            if (std::ranges::any_of(left, [&](std::size_t p) {
                    return p != a && p != b && p != c && turns(outline[a], outline[b], outline[p]) >= 0 &&
                           turns(outline[b], outline[c], outline[p]) >= 0 &&
                           turns(outline[c], outline[a], outline[p]) >= 0;
                }))
                continue;
            best = i;
            break;
        }
        cut.push_back({left[(best + left.size() - 1) % left.size()], left[best], left[(best + 1) % left.size()]});
        left.erase(left.begin() + std::ptrdiff_t(best));
    }
    for (const float side : {-1.F, 1.F}) {
        const auto first = static_cast<std::uint32_t>(mesh.positions.size());
        for (const Vector2 point : outline)
            AddCorner({point.x, point.y, side * thickness / 2}, {0, 0, side}, {point.y, point.x});
        for (const auto& [a, b, c] : cut)
            AddTriangle(first + std::uint32_t(a), first + std::uint32_t(side > 0 ? b : c),
                        first + std::uint32_t(side > 0 ? c : b));
    }
    for (std::size_t i = 0; i < outline.size(); ++i) {
        const Vector2 a = outline[i];
        const Vector2 b = outline[(i + 1) % outline.size()];
        AddSheet({{{a.x, a.y, -thickness / 2}, {a.x, a.y, thickness / 2}},
                  {{b.x, b.y, -thickness / 2}, {b.x, b.y, thickness / 2}}},
                 Grain::Across);
    }
}

void Piece::AddFence(Vector2 size, float gap, float wire) {
    if (coarse) gap *= 1.6F;
    for (const float lean : {-1.F, 1.F})
        for (float start = -size.y + gap / 2; start < size.x; start += gap) {
            // From the lower edge up and to the side, cut off at the sides.
            const float low = std::max(0.F, -start);
            const float high = std::min(size.y, size.x - start);
            if (high - low < 0.02F) continue;
            const auto at = [&](float y) { return Vector3(lean * (start + y - size.x / 2), y, 0); };
            const Vector3 half(wire * 0.7F, -lean * wire * 0.7F, 0);
            AddSheet({{at(low) - half, at(low) + half}, {at(high) - half, at(high) + half}}, Grain::Across);
            AddSheet({{at(low) + half, at(low) - half}, {at(high) + half, at(high) - half}}, Grain::Across);
        }
}

void Piece::AddPrint(Vector2 size, Rect onSheet, float round) {
    const int columns = round > 0 ? 6 : 1;
    const auto first = static_cast<std::uint32_t>(mesh.positions.size());
    for (int column = 0; column <= columns; ++column) {
        const float part = float(column) / float(columns);
        const float angle = round > 0 ? (part - 0.5F) * size.x / round : 0;
        const Vector3 normal(std::sin(angle), 0, -std::cos(angle));
        const float x = round > 0 ? round * normal.x : (part - 0.5F) * size.x;
        const float z = round > 0 ? round + round * normal.z : 0;
        for (const float up : {0.F, 1.F})
            AddCorner({x, (up - 0.5F) * size.y, z}, normal,
                      {onSheet.x + part * onSheet.width, onSheet.y + (1 - up) * onSheet.height});
    }
    for (std::uint32_t low = first; low < first + std::uint32_t(columns) * 2; low += 2) {
        AddTriangle(low, low + 1, low + 3);
        AddTriangle(low, low + 3, low + 2);
    }
}

void Piece::AddRoundPrint(Vector2 size, Rect onSheet) {
    constexpr std::uint32_t corners = 20;
    const auto first = static_cast<std::uint32_t>(mesh.positions.size());
    for (std::uint32_t i = 0; i < corners; ++i) {
        const float turn = 2 * Pi * float(i) / corners;
        const Vector2 place{std::sin(turn) / 2, std::cos(turn) / 2};
        AddCorner({place.x * size.x, place.y * size.y, 0}, {0, 0, -1},
                  {onSheet.x + (place.x + 0.5F) * onSheet.width, onSheet.y + (0.5F - place.y) * onSheet.height});
        if (i > 1) AddTriangle(first, first + i - 1, first + i);
    }
}

void Piece::Join(const Piece& other, const Place& place) {
    const auto first = static_cast<std::uint32_t>(mesh.positions.size());
    const Vector3 scale = place.scale;
    for (std::size_t i = 0; i < other.mesh.positions.size(); ++i) {
        const Vector3 normal = other.mesh.normals[i];
        mesh.positions.push_back(place.position + place.rotation * (other.mesh.positions[i] * scale));
        mesh.normals.push_back(
            (place.rotation * Vector3(normal.x / scale.x, normal.y / scale.y, normal.z / scale.z)).Normalized());
    }
    mesh.uvs.insert(mesh.uvs.end(), other.mesh.uvs.begin(), other.mesh.uvs.end());
    mesh.colors.insert(mesh.colors.end(), other.mesh.colors.begin(), other.mesh.colors.end());
    if (other.mesh.parts.empty()) return;
    const bool mirrored = scale.x * scale.y * scale.z < 0;
    const auto& triangles = other.mesh.parts.front();
    for (std::size_t i = 0; i < triangles.size(); i += 3)
        Triangles().insert(Triangles().end(), {first + triangles[i], first + triangles[i + (mirrored ? 2 : 1)],
                                               first + triangles[i + (mirrored ? 1 : 2)]});
}

void Piece::Weld() {
    const Mesh old = std::exchange(mesh, {});
    std::map<std::array<int, 12>, std::uint32_t> known;
    const auto step = [](float value) { return int(std::lround(value * 2000)); };
    for (const std::uint32_t corner : old.parts.front()) {
        const Vector3 p = old.positions[corner];
        const Vector3 n = old.normals[corner];
        const Vector2 uv = old.uvs[corner];
        const UiColor color = old.colors[corner];
        const std::array key{step(p.x),  step(p.y),  step(p.z),    step(n.x / 20), step(n.y / 20), step(n.z / 20),
                             step(uv.x), step(uv.y), int(color.r), int(color.g),   int(color.b),   int(color.a)};
        const auto [found, isNew] = known.emplace(key, std::uint32_t(mesh.positions.size()));
        if (isNew) {
            made = color;
            AddCorner(p, n, uv);
        }
        Triangles().push_back(found->second);
    }
}

}
