/*
 * Builds the basic shapes of a piece and adds them to its mesh. Most shapes are described as a
 * series of lines with equally many points, which AddSheet turns into a surface; the faces of
 * boards and the prints add their corners and triangles directly. Turned shapes, balls, capsules,
 * cushions, pipes and fences use fewer points or parts if coarse is set. The order of points
 * decides which side a surface faces, so thin parts that must be visible from both sides are added
 * twice in opposite order.
 */
#include "Piece.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numeric>
#include <utility>

namespace tolvex {

namespace {

constexpr float degree = Pi / 180;

// Keeps five ninths of the segments, rounded down, but at least 5: 18 become 10, and 8 become 5
// instead of 4.
constexpr int Fewer(int segments, bool coarse) {
    return coarse ? std::max(5, segments * 5 / 9) : segments;
}

// A rectangle with rounded corners, seen from above. Runs from x towards z and ends at its first point.
Piece::Line Outline(float width, float depth, float corner, int steps, float height) {
    // Gives 4 * (steps + 1) + 1 points, whatever the size, so outlines with equal steps can be
    // joined in one sheet. Width and depth must be at least 0.002, because the clamp below needs
    // an upper limit that isn't under 0.001.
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

// Replaces the inner corners of a path with arcs.
Piece::Line Bent(const Piece::Line& path, float radius, float step) {
    if (radius <= 0 || path.size() < 3) return path;
    Piece::Line bent{path.front()};
    for (std::size_t i = 1; i + 1 < path.size(); ++i) {
        const Vector3 in = path[i] - path[i - 1];
        const Vector3 out = path[i + 1] - path[i];
        const float turn = std::acos(std::clamp(Dot(in.Normalized(), out.Normalized()), -1.F, 1.F));
        // Two neighbouring corners take at most 0.49 of the segment between them each, so their
        // curves can't overlap.
        const float reach = std::min({radius, in.Length() * 0.49F, out.Length() * 0.49F});
        const Vector3 from = path[i] - in.Normalized() * reach;
        const Vector3 to = path[i] + out.Normalized() * reach;
        // A right angle with a step of 32 gives 3 steps and therefore 4 points; with 60 it gives 2
        // steps. At least one step is needed, since a straight corner has no turn and t divides by
        // steps.
        const int steps = std::max(1, int(std::ceil(turn / (step * degree))));
        for (int step = 0; step <= steps; ++step) {
            const float t = float(step) / float(steps);
            // Blends two blends, which makes a quadratic curve that leaves along the first segment
            // and arrives along the second.
            bent.push_back(Lerp(Lerp(from, path[i], t), Lerp(path[i], to, t), t));
        }
    }
    bent.push_back(path.back());
    return bent;
}

// Twice the area of a triangle; positive if its corners run counterclockwise.
float Area(Vector2 a, Vector2 b, Vector2 c) {
    return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x);
}

// Triangulates an outline by cutting off corners whose triangle contains no other corner.
std::vector<std::array<std::size_t, 3>> Cut(std::span<const Vector2> outline) {
    std::vector<std::size_t> left(outline.size());
    std::iota(left.begin(), left.end(), std::size_t{0});
    const auto around = [&](std::size_t i) {
        // Adding left.size() before subtracting 1 keeps the unsigned index from wrapping below
        // zero at the first corner.
        return std::array{left[(i + left.size() - 1) % left.size()], left[i], left[(i + 1) % left.size()]};
    };
    const auto stands = [&](std::size_t i) {
        const auto [a, b, c] = around(i);
        const Vector2 first = outline[a];
        const Vector2 middle = outline[b];
        const Vector2 last = outline[c];
        return Area(first, middle, last) > 0 && std::ranges::none_of(left, [&](std::size_t other) {
                   const Vector2 p = outline[other];
                   // Points on the edge of the triangle also count as inside, so a corner touching
                   // the cut blocks it.
                   return other != a && other != b && other != c && Area(first, middle, p) >= 0 &&
                          Area(middle, last, p) >= 0 && Area(last, first, p) >= 0;
               });
    };
    std::vector<std::array<std::size_t, 3>> cut;
    while (left.size() > 2) {
        std::size_t next = 0;
        // If no corner qualifies, the search stops at the last one and cuts it anyway. Each turn
        // thus removes one corner, and the loop ends for any outline.
        while (next + 1 < left.size() && !stands(next))
            ++next;
        cut.push_back(around(next));
        left.erase(left.begin() + std::ptrdiff_t(next));
    }
    return cut;
}

}

void Piece::AddTurned(std::span<const Vector2> profile, int segments) {
    // Shapes with up to eight sides keep their corners, such as the floor of a cage.
    if (segments > 8) segments = Fewer(segments, coarse);
    std::vector<Line> lines;
    for (const Vector2 point : profile) {
        Line& line = lines.emplace_back();
        for (int i = 0; i <= segments; ++i) {
            const float angle = 2 * Pi * float(i) / float(segments);
            line.emplace_back(point.x * std::cos(angle), point.y, point.x * std::sin(angle));
        }
        // The cosine and sine of a full turn aren't exactly those of zero, so the first point is
        // copied to close the seam without a gap.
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
        // The poles are set to exactly zero width, because the cosine of a rounded quarter turn
        // leaves a tiny remainder.
        const float wide = row == 0 || row == rows ? 0 : std::cos(angle);
        Line& line = lines.emplace_back();
        for (int i = 0; i <= segments; ++i) {
            // The remainder takes the last point back to a turn of 0, so it matches the first
            // exactly.
            const float turn = 2 * Pi * float(i % segments) / float(segments);
            line.push_back(radii * Vector3(wide * std::cos(turn), std::sin(angle), wide * std::sin(turn)));
        }
    }
    AddSheet(lines);
}

void Piece::AddCapsule(float radius, float height, int segments) {
    // The profile runs from the lower tip to the upper one, and the wall is the stretch between
    // the two half circles. The height includes both caps, so it should be at least twice the
    // radius. With 16 segments each cap has 4 steps, or 2 if coarse.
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

// Stacks outlines from the floor to a slightly raised middle. The crown comes on top of size.y: a
// cushion 0.1 high reaches 0.112 in its middle.
void Piece::AddCushion(Vector3 size, float corner, UiColor seam) {
    const float edge = std::min({size.y * 0.46F, size.x * 0.3F, size.z * 0.3F});
    // Rounder towards the middle, like a stuffed cushion.
    const auto outline = [&](float inwards, float height) {
        return Outline(size.x - 2 * inwards, size.z - 2 * inwards, coarse ? corner : corner + std::max(inwards, 0.F),
                       coarse ? 1 : 2, height);
    };
    const auto middle = [](const Line& line, float height) { return Line(line.size(), Vector3(0, height, 0)); };
    const float low = edge * 0.3F;
    const float crown = std::min(size.y * 0.12F, 0.02F);
    const Line top = outline(edge * 1.5F, size.y);
    const float half = std::min(size.x, size.z) / 2;
    // The second limit keeps this line at least 0.001 inside the top line even on narrow cushions,
    // so the surface doesn't fold back.
    const Line inner = outline(std::max(half * 0.72F, edge * 1.5F + 0.001F), size.y + crown * 0.85F);
    // The coarse form has neither an underside nor a seam.
    if (coarse) return AddSheet({outline(edge * 0.3F, 0), outline(0, size.y - edge), top, middle(top, size.y + crown)});
    AddSheet({middle(top, 0), outline(edge * 0.5F, 0), outline(edge * 0.5F, 0), outline(0, edge * 0.5F),
              outline(0, size.y - edge), outline(low, size.y - low), top, inner, middle(top, size.y + crown)});
    // New surfaces take their finish from made, so it is switched to the seam for one sheet and
    // has to be restored afterwards.
    const UiColor cover = std::exchange(made, seam);
    const float at = size.y - edge;
    // A strip 0.018 high whose middle line stands out by 0.007, while its edges lie 0.001 inside
    // the cushion and hide there.
    AddSheet({outline(0.001F, at - 0.009F), outline(-0.007F, at), outline(0.001F, at + 0.009F)});
    made = cover;
}

// Sweeps a ring of points along the path, which needs at least two points. The radius changes from
// radius.x to radius.y by the number of points passed, not by length, so extra points in a bend
// shift the taper.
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
        // Each side of the square gets two points at 0.78 of its half width, which bevels the
        // corners and makes a ring of eight. A square ring ignores pipe.sides.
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
        // The starting direction must not be nearly parallel to the path, or almost nothing is
        // left once the part along the path is removed.
        if (i == 0) side = std::abs(in.y) > 0.9F ? Vector3(1, 0, 0) : Vector3(0, 1, 0);
        // The direction is carried over from point to point and only made perpendicular again, so
        // the ring doesn't twist suddenly where the path changes direction.
        side = (side - in * Dot(side, in)).Normalized();
        const Vector3 beside = Cross(side, in);
        const float radius = Lerp(pipe.radius.x, pipe.radius.y, float(i) / float(points.size() - 1));
        Line& line = lines.emplace_back();
        for (const Vector2 point : ring) {
            const Vector3 away = (side * point.x + beside * point.y) * radius;
            // Mitre joint between the two directions.
            line.push_back(points[i] + away - in * (Dot(away, along) / std::max(Dot(in, along), 0.3F)));
        }
        // A bend of more than about 37 degrees gets its ring twice, so that each side of the bend
        // has its own line.
        const bool sharp = i > 0 && i + 1 < points.size() && Dot(in, out) < 0.8F;
        if (sharp) lines.push_back(Line(line));
        side = (side - along * Dot(side, along)).Normalized();
    }
    // The ends are closed by a line whose points all lie at the centre, next to a second copy of
    // the outer ring. Thin coarse pipes stay open.
    if (!coarse || pipe.radius.x > 0.03F) {
        lines.insert(lines.begin(), {Line(ring.size(), points.front()), lines.front()});
        lines.insert(lines.end(), {Line(lines.back()), Line(ring.size(), points.back())});
    }
    AddSheet(lines, Grain::Across);
}

// Adds two faces from one triangulation, then a separate strip for each edge. The outline must run
// counterclockwise, as Cut requires; swapping b and c turns the back face the other way.
void Piece::AddBoard(std::span<const Vector2> outline, float thickness) {
    const auto triangles = Cut(outline);
    for (const float side : {-1.F, 1.F}) {
        const auto first = static_cast<std::uint32_t>(mesh.positions.size());
        for (const Vector2 point : outline)
            AddCorner({point.x, point.y, side * thickness / 2}, {0, 0, side}, {point.y, point.x});
        for (const auto& [a, b, c] : triangles)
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
    // The gap is measured along the bottom and must be positive, or the loop over start never
    // advances.
    if (coarse) gap *= 1.6F;
    for (const float lean : {-1.F, 1.F})
        for (float start = -size.y + gap / 2; start < size.x; start += gap) {
            // Diagonal from the lower left to the upper right, cut off at the sides.
            const float low = std::max(0.F, -start);
            const float high = std::min(size.y, size.x - start);
            if (high - low < 0.02F) continue;
            const auto at = [&](float y) { return Vector3(lean * (start + y - size.x / 2), y, 0); };
            // Perpendicular to the wire, with 0.7 standing in for one over the root of two, so a
            // wire is about twice as wide as the parameter says.
            const Vector3 half(wire * 0.7F, -lean * wire * 0.7F, 0);
            AddSheet({{at(low) - half, at(low) + half}, {at(high) - half, at(high) + half}}, Grain::Across);
            AddSheet({{at(low) + half, at(low) - half}, {at(high) + half, at(high) - half}}, Grain::Across);
        }
}

void Piece::AddPrint(Vector2 size, Rect onSheet, float round) {
    // A positive round is the radius of the cylinder that the print wraps around; otherwise the
    // print is flat.
    const int columns = round > 0 ? 6 : 1;
    const auto first = static_cast<std::uint32_t>(mesh.positions.size());
    for (int column = 0; column <= columns; ++column) {
        const float part = float(column) / float(columns);
        const float angle = round > 0 ? (part - 0.5F) * size.x / round : 0;
        const Vector3 normal(std::sin(angle), 0, -std::cos(angle));
        const float x = round > 0 ? round * normal.x : (part - 0.5F) * size.x;
        // The middle column stays at z 0 and the sides bend back towards positive z. A width of
        // 0.3 on a radius of 0.15 spans one radian to each side, and its ends lie about 0.069
        // behind the middle.
        const float z = round > 0 ? round + round * normal.z : 0;
        for (const float up : {0.F, 1.F})
            AddCorner({x, (up - 0.5F) * size.y, z}, normal,
                      {onSheet.x + part * onSheet.width, onSheet.y + (1 - up) * onSheet.height});
    }
    // Corners come in pairs, lower before upper, so low + 2 is the lower corner of the next
    // column.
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
        // A fan from the first corner: it starts with the third corner, when both others exist,
        // and gives 18 triangles.
        if (i > 1) AddTriangle(first, first + i - 1, first + i);
    }
}

}
