/*
 * Turns a signed distance field, negative inside, into triangles and edits the result. Of samples
 * the field on a grid with several threads, places one corner in each cell that the surface
 * crosses and links the corners of neighbouring cells. DropCrumbs, Split and Simplify then change
 * the surface in place, where triangles refer to corners by index. DropCrumbs leaves unused
 * corners in the list, but Simplify renumbers them, so indices kept from before are void after it.
 * Simplifier does that work by joining the ends of edges, cheapest first.
 */
#include "tools/fighters/Surface.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <numeric>
#include <queue>
#include <set>
#include <thread>
#include <tuple>

namespace tolvex {

namespace {

// The grid is divided into blocks. Most of them are far from the surface and are skipped.
constexpr int block = 8;

struct Grid {
    Vector3 lowest;
    float cell;
    int nx, ny, nz; // number of cells, in whole blocks

    // Samples lie at the cells' corners, so each axis has one more of them than cells. x runs
    // fastest: with nx = ny = 8, the point (1, 2, 3) has the index (3 * 9 + 2) * 9 + 1 = 262.
    std::size_t Index(int x, int y, int z) const {
        return (static_cast<std::size_t>(z) * static_cast<std::size_t>(ny + 1) + static_cast<std::size_t>(y)) *
                   static_cast<std::size_t>(nx + 1) +
               static_cast<std::size_t>(x);
    }
    Vector3 Place(int x, int y, int z) const { return lowest + Vector3(float(x), float(y), float(z)) * cell; }
};

void FillBlock(const Field& field, const Grid& grid, int bx, int by, int bz, std::vector<float>& values) {
    const Vector3 middle = grid.Place(bx, by, bz) + Vector3(block, block, block) * (grid.cell / 2);
    // Half the diagonal of a cube is 0.866 of its edge, so this radius takes in the whole block.
    // With a cell of 0.01 it is about 0.07, and blocks whose middle is farther than 0.174 from the
    // surface are skipped.
    const float radius = grid.cell * block * 0.87F;
    // Distances to ellipsoids aren't exact, so use a large safety margin.
    const float there = field.At(middle);
    // Points of a skipped block get the value at its middle. As a distance this is inexact, but
    // far from the surface just the sign matters.
    const bool empty = std::abs(there) > radius * 2.5F;
    const Field near = empty ? Field() : field.Near(middle, radius);
    // Each point belongs to one block. Otherwise the result would depend on which thread is faster.
    const auto end = [](int begin, int cells) { return begin + block + (begin + block == cells ? 1 : 0); };
    // The last block of an axis also takes the closing layer of points: with 16 cells, the blocks
    // cover 0 to 7 and 8 to 16.
    for (int z = bz; z < end(bz, grid.nz); ++z)
        for (int y = by; y < end(by, grid.ny); ++y)
            for (int x = bx; x < end(bx, grid.nx); ++x)
                values[grid.Index(x, y, z)] = empty ? there : near.At(grid.Place(x, y, z));
}

}

Surface Surface::Of(const Field& field, Vector3 lowest, Vector3 highest, float cell) {
    // Rounds up to whole blocks, so the grid can reach beyond `highest`: 30 cells become 32.
    const auto blocks = [&](float length) { return static_cast<int>(std::ceil(length / cell / block)) * block; };
    const Vector3 size = highest - lowest;
    const Grid grid{lowest, cell, blocks(size.x), blocks(size.y), blocks(size.z)};
    std::vector<float> values(grid.Index(grid.nx, grid.ny, grid.nz) + 1);
    std::vector<std::jthread> workers;
    const int count = std::max(1, static_cast<int>(std::thread::hardware_concurrency()) / 2);
    for (int worker = 0; worker < count; ++worker)
        workers.emplace_back([&, worker] {
            // Workers take turns with the layers of blocks, which spreads the costly ones. With
            // four workers, the second one takes 8, 40, 72 and so on. Each writes its own points,
            // so no lock is needed.
            for (int z = worker * block; z < grid.nz; z += count * block)
                for (int y = 0; y < grid.ny; y += block)
                    for (int x = 0; x < grid.nx; x += block)
                        FillBlock(field, grid, x, y, z, values);
        });
    // Destroying a jthread joins it. Without this line, the code below would read values that are
    // still being written.
    workers.clear();

    // Creates a corner in each cell that the surface crosses, at the average of the intersections with the cell's
    // edges.
    Surface surface;
    std::map<std::array<int, 3>, std::uint32_t> cornerOf;
    const auto at = [&](int x, int y, int z) { return values[grid.Index(x, y, z)]; };
    constexpr int edges[12][2] = {{0, 1}, {2, 3}, {4, 5}, {6, 7}, {0, 2}, {1, 3},
                                  {4, 6}, {5, 7}, {0, 4}, {1, 5}, {2, 6}, {3, 7}};
    for (int z = 0; z < grid.nz; ++z)
        for (int y = 0; y < grid.ny; ++y)
            for (int x = 0; x < grid.nx; ++x) {
                std::array<float, 8> c;
                int inside = 0;
                for (int i = 0; i < 8; ++i) {
                    // The bits of `i` choose the corner: 1 for x, 2 for y, 4 for z. The ends of an
                    // edge in `edges` differ in one bit.
                    c[std::size_t(i)] = at(x + (i & 1), y + (i >> 1 & 1), z + (i >> 2 & 1));
                    inside += c[std::size_t(i)] < 0;
                }
                if (inside == 0 || inside == 8) continue;
                Vector3 sum;
                float cuts = 0;
                for (const auto& edge : edges) {
                    const float a = c[std::size_t(edge[0])];
                    const float b = c[std::size_t(edge[1])];
                    if ((a < 0) == (b < 0)) continue;
                    const auto corner = [](int i) {
                        return Vector3(float(i & 1), float(i >> 1 & 1), float(i >> 2 & 1));
                    };
                    // Finds where the value becomes zero on a straight line between the ends: -1
                    // and 3 give 0.25. The signs differ, so the divisor can't be zero.
                    sum += Lerp(corner(edge[0]), corner(edge[1]), a / (a - b));
                    ++cuts;
                }
                cornerOf[{x, y, z}] = static_cast<std::uint32_t>(surface.corners.size());
                surface.corners.push_back(grid.Place(x, y, z) + sum * (cell / cuts));
            }

    // Creates two triangles around each grid edge that the surface crosses.
    for (const auto& [place, corner] : cornerOf) {
        // Looks at the three grid edges that leave the cell's lowest corner, so no edge is handled
        // twice. Four cells share such an edge, and their corners form the quad.
        for (int axis = 0; axis < 3; ++axis) {
            std::array<int, 3> end = place;
            ++end[std::size_t(axis)];
            const bool from = at(place[0], place[1], place[2]) < 0;
            if (from == (at(end[0], end[1], end[2]) < 0)) continue;
            std::array<int, 3> u{};
            std::array<int, 3> v{};
            u[std::size_t((axis + 1) % 3)] = 1;
            v[std::size_t((axis + 2) % 3)] = 1;
            const auto cellAt = [&](int du, int dv) {
                const auto found = cornerOf.find({place[0] - du * u[0] - dv * v[0], place[1] - du * u[1] - dv * v[1],
                                                  place[2] - du * u[2] - dv * v[2]});
                // At the grid's border a neighbour may not exist. The repeated corner makes `add`
                // drop the triangle, which leaves the surface open there.
                return found == cornerOf.end() ? corner : found->second;
            };
            const std::uint32_t quad[4] = {corner, cellAt(1, 0), cellAt(1, 1), cellAt(0, 1)};
            const auto add = [&](std::uint32_t a, std::uint32_t b, std::uint32_t c) {
                if (a == b || b == c || a == c) return;
                // Makes the triangle face outwards: if the edge starts outside, the order of the
                // corners is reversed.
                if (from)
                    surface.triangles.push_back({a, b, c});
                else
                    surface.triangles.push_back({a, c, b});
            };
            add(quad[0], quad[1], quad[2]);
            add(quad[0], quad[2], quad[3]);
        }
    }
    return surface;
}

void Surface::DropCrumbs(float share) {
    std::vector<std::uint32_t> piece(corners.size()); // union-find: each corner refers to another one of its piece, the
                                                      // root to itself
    std::iota(piece.begin(), piece.end(), 0U);
    const auto last = [&](std::uint32_t corner) {
        // Shortens the path on the way to the root, which keeps later searches quick.
        while (piece[corner] != corner)
            corner = piece[corner] = piece[piece[corner]];
        return corner;
    };
    for (const auto& [a, b, c] : triangles) {
        piece[last(a)] = last(b);
        piece[last(b)] = last(c);
    }
    std::vector<std::size_t> sizes(corners.size());
    for (const auto& triangle : triangles)
        ++sizes[last(triangle[0])];
    // The share refers to the whole surface: with 1000 triangles and 0.05, a piece of 40 goes and
    // one of 60 stays.
    const double least = share * double(triangles.size());
    std::erase_if(triangles, [&](const auto& triangle) { return double(sizes[last(triangle[0])]) < least; });
}

void Surface::Split(float x) {
    std::map<std::pair<std::uint32_t, std::uint32_t>, std::uint32_t> made; // corners on the plane, by their edge
    const auto cut = [&](std::uint32_t a, std::uint32_t b) {
        // Two neighbouring triangles can name their common edge in opposite directions. Sorting
        // its ends gives both the same new corner, so no crack opens.
        const auto [found, isNew] = made.try_emplace(std::minmax(a, b), static_cast<std::uint32_t>(corners.size()));
        if (isNew) corners.push_back(Lerp(corners[a], corners[b], (x - corners[a].x) / (corners[b].x - corners[a].x)));
        return found->second;
    };
    const auto isBeyond = [&](std::uint32_t corner) { return corners[corner].x > x; };
    // The count is fixed beforehand, since the triangles appended in the loop already lie on one
    // side.
    for (std::size_t i = 0, count = triangles.size(); i < count; ++i) {
        auto [a, b, c] = triangles[i];
        if (isBeyond(a) == isBeyond(b) && isBeyond(b) == isBeyond(c)) continue;
        // Rotating keeps the direction in which the triangle faces. One corner is alone on its
        // side here, so at most two rotations are needed.
        while (isBeyond(b) != isBeyond(c)) // until `a` is alone on its side
            std::tie(a, b, c) = std::tuple(b, c, a);
        const std::uint32_t toB = cut(a, b);
        const std::uint32_t toC = cut(a, c);
        triangles[i] = {a, toB, toC};
        triangles.push_back({toB, b, c});
        triangles.push_back({toB, c, toC});
    }
}

namespace {

// The weighted sum of squared distances from a set of planes, as a symmetric matrix with ten values.
struct Planes {
    // The upper triangle of the matrix, row by row: xx, xy, xz, xd, yy, yz, yd, zz, zd, dd.
    std::array<double, 10> m{};

    void Add(Vector3 n, double d, double weight) {
        const double v[4] = {n.x, n.y, n.z, d};
        int i = 0;
        for (int row = 0; row < 4; ++row)
            for (int column = row; column < 4; ++column)
                m[std::size_t(i++)] += weight * v[row] * v[column];
    }
    void Add(const Planes& other) {
        for (std::size_t i = 0; i < m.size(); ++i)
            m[i] += other.m[i];
    }
    // Entries off the diagonal stand for two, hence the factor 2. For the plane x = 2 (n.x = 1, d
    // = -2) and a point with x = 5, this gives 25 - 20 + 4 = 9, the square of the distance 3.
    double Error(Vector3 p) const {
        const double x = p.x;
        const double y = p.y;
        const double z = p.z;
        return m[0] * x * x + 2 * m[1] * x * y + 2 * m[2] * x * z + 2 * m[3] * x + m[4] * y * y + 2 * m[5] * y * z +
               2 * m[6] * y + m[7] * z * z + 2 * m[8] * z + m[9];
    }
};

// Offers in the queue aren't updated when a corner changes. Instead, `ages` reveals the outdated
// ones, and Join offers the changed edges anew. An object serves for one Run, because Finish
// renumbers the corners but not `planes` and `users`.
class Simplifier {
public:
    Simplifier(Surface& surface, const std::function<float(Vector3)>& worth)
        : surface(surface),
          planes(surface.corners.size()),
          users(surface.corners.size()),
          ages(surface.corners.size()) {
        for (std::uint32_t t = 0; t < surface.triangles.size(); ++t) {
            const auto& [a, b, c] = surface.triangles[t];
            const Vector3 normal = Cross(Corner(b) - Corner(a), Corner(c) - Corner(a));
            const double area = normal.Length();
            const Vector3 unit = normal.Normalized();
            // Asked at the first corner only, for the whole triangle. It enters squared, as a
            // scale for distances would: 0.35 reduces the error to 0.1225.
            const double counts = worth(Corner(a));
            for (const std::uint32_t corner : {a, b, c}) {
                planes[corner].Add(unit, -Dot(unit, Corner(a)), area * counts * counts);
                users[corner].insert(t);
            }
        }
        // Needs the complete `users` and has to precede the offers, whose errors include the
        // border planes.
        HoldBorders();
        for (const auto& [a, b, c] : surface.triangles) {
            Offer(a, b);
            Offer(b, c);
            Offer(c, a);
        }
    }

    void Run(std::size_t wanted) {
        std::size_t left = surface.triangles.size();
        while (left > wanted && !offers.empty()) {
            const Joining next = offers.top();
            offers.pop();
            // Ages only grow, so an equal sum means that neither corner has moved since the offer.
            // A corner without triangles has been joined to another or has lost its last triangle.
            if (next.age != ages[next.keep] + ages[next.drop] || users[next.drop].empty() || users[next.keep].empty())
                continue;
            // A refused offer isn't put back, so the queue can run out before `wanted` is reached.
            if (Flips(next.keep, next.drop, next.place) || Flips(next.drop, next.keep, next.place)) continue;
            left -= Join(next);
        }
        Finish();
    }

private:
    struct Joining {
        double error;
        std::uint32_t keep, drop, age;
        Vector3 place;
        // Reversed, because priority_queue puts the greatest on top and the smallest error has to
        // come first.
        bool operator<(const Joining& other) const { return error > other.error; }
    };

    Vector3 Corner(std::uint32_t index) const { return surface.corners[index]; }

    // Adds perpendicular planes at the surface's borders to keep them in place.
    void HoldBorders() {
        for (const auto& triangle : surface.triangles)
            for (std::size_t i = 0; i < 3; ++i) {
                const std::uint32_t a = triangle[i];
                const std::uint32_t b = triangle[(i + 1) % 3];
                const auto shared =
                    std::ranges::count_if(users[a], [&](std::uint32_t t) { return users[b].contains(t); });
                if (shared > 1) continue;
                const Vector3 along = Corner(b) - Corner(a);
                // Lies in the triangle's plane at right angles to the edge and points away from
                // the third corner. On a flat area the other planes wouldn't stop the border from
                // shrinking inwards; this one makes it costly.
                const Vector3 out = Cross(along, Cross(along, Corner(triangle[(i + 2) % 3]) - Corner(a))).Normalized();
                for (const std::uint32_t corner : {a, b})
                    planes[corner].Add(out, -Dot(out, Corner(a)), 30 * Dot(along, along));
            }
    }

    void Offer(std::uint32_t a, std::uint32_t b) {
        Planes both = planes[a];
        both.Add(planes[b]);
        // Tries three places instead of solving for the best one, which isn't unique on flat
        // areas. If they are equal, the middle wins as the first.
        const Vector3 choices[] = {(Corner(a) + Corner(b)) * 0.5F, Corner(a), Corner(b)};
        const auto* best = std::ranges::min_element(choices, {}, [&](Vector3 place) { return both.Error(place); });
        // On flat areas, remove short edges first.
        const double length = (Corner(a) - Corner(b)).Length();
        // Rounding can push the sum slightly below zero, hence the limit.
        offers.push({std::max(both.Error(*best), 0.0) + 1e-9 * length * length, a, b, ages[a] + ages[b], *best});
    }

    // Whether moving `corner` would flip one of its triangles that doesn't contain `other`.
    bool Flips(std::uint32_t corner, std::uint32_t other, Vector3 place) const {
        return std::ranges::any_of(users[corner], [&](std::uint32_t t) {
            auto triangle = surface.triangles[t];
            // Triangles with both corners vanish in the join, so their direction doesn't matter.
            if (std::ranges::find(triangle, other) != triangle.end()) return false;
            std::array<Vector3, 3> before;
            std::array<Vector3, 3> after;
            for (std::size_t i = 0; i < 3; ++i) {
                before[i] = Corner(triangle[i]);
                after[i] = triangle[i] == corner ? place : before[i];
            }
            const Vector3 was = Cross(before[1] - before[0], before[2] - before[0]).Normalized();
            if (was == Vector3()) return false; // it had no area
            const Vector3 is = Cross(after[1] - after[0], after[2] - after[0]).Normalized();
            // 0.3 is the cosine of about 73 degrees, so a strong tilt is refused as well as a real
            // reversal.
            return Dot(was, is) < 0.3F;
        });
    }

    std::size_t Join(const Joining& next) {
        std::size_t gone = 0;
        surface.corners[next.keep] = next.place;
        planes[next.keep].Add(planes[next.drop]);
        ++ages[next.keep];
        // Goes through a copy, because the loop erases entries from the set itself.
        for (const std::uint32_t t : std::set(users[next.drop])) {
            auto& triangle = surface.triangles[t];
            if (std::ranges::find(triangle, next.keep) != triangle.end()) {
                for (const std::uint32_t corner : triangle)
                    users[corner].erase(t);
                // Only marked, not erased, to keep the triangle numbers in `users` valid. Finish
                // recognizes it by its equal corners.
                triangle = {};
                ++gone;
            } else {
                std::ranges::replace(triangle, next.drop, next.keep);
                users[next.keep].insert(t);
            }
        }
        users[next.drop].clear();
        // The new age makes the older offers of the kept corner void, so its edges are offered
        // again with the new place and the summed planes.
        std::set<std::uint32_t> neighbours;
        for (const std::uint32_t t : users[next.keep])
            neighbours.insert(surface.triangles[t].begin(), surface.triangles[t].end());
        neighbours.erase(next.keep);
        for (const std::uint32_t neighbour : neighbours)
            Offer(next.keep, neighbour);
        return gone;
    }

    void Finish() {
        std::erase_if(surface.triangles, [](const auto& triangle) { return triangle[0] == triangle[1]; });
        // Leads from old indices to new ones. Corners without triangles are left out, even if they
        // were unused from the start: if 1 and 3 of five go, 4 becomes 2.
        std::vector<std::uint32_t> places(surface.corners.size());
        std::vector<Vector3> corners;
        for (std::uint32_t i = 0; i < surface.corners.size(); ++i) {
            if (users[i].empty()) continue;
            places[i] = static_cast<std::uint32_t>(corners.size());
            corners.push_back(Corner(i));
        }
        for (auto& triangle : surface.triangles)
            for (std::uint32_t& corner : triangle)
                corner = places[corner];
        surface.corners = std::move(corners);
    }

    Surface& surface;
    std::vector<Planes> planes;
    std::vector<std::set<std::uint32_t>> users; // triangles at each corner
    std::vector<std::uint32_t> ages;
    std::priority_queue<Joining> offers;
};

}

void Surface::Simplify(std::size_t triangleCount, const std::function<float(Vector3)>& worth) {
    Simplifier(*this, worth).Run(triangleCount);
}

}
