#pragma once

#include "base/engine/Mesh.h"

#include <span>
#include <vector>

namespace tolvex {

// A part of an object: a mesh whose texture coordinates are metres along its surface. New shapes use `made`: the
// colour, and in alpha the kind and wear of the surface for Furniture.glsl.
class Piece {
public:
    Mesh mesh;
    UiColor made;
    // Splits flat faces into parts with edges up to this length, because lighting is stored in the corners.
    float longestEdge = 0.45F;
    // For small views or slow devices: fewer segments, and no rounded edges on thin parts.
    bool coarse = false;

    using Line = std::vector<Vector3>;
    // Lines with equal numbers of points, from bottom to top, counterclockwise when seen from outside. The surface is
    // smooth, except where a line is repeated. The grain runs along or across the lines.
    enum class Grain : bool { Along, Across };
    void AddSheet(const std::vector<Line>& lines, Grain grain = Grain::Along);

    // Each edge is rounded with only two triangles.
    void AddBox(Vector3 size, float round);
    // Rotates a profile of (distance from the axis, height) around the y axis.
    void AddTurned(std::span<const Vector2> profile, int segments);
    void AddBall(Vector3 radii, int segments);
    void AddCapsule(float radius, float height, int segments);
    // A padded cushion on its origin, with rounded corners and a seam around it.
    void AddCushion(Vector3 size, float corner, UiColor seam);
    // A pipe along a path, whose corners are bent with a radius. Its thickness can change towards the end.
    struct Pipe {
        Vector2 radius{0.02F, 0.02F};
        float bend = 0;
        int sides = 8;
        bool square = false;
    };
    void AddPipe(const Line& path, const Pipe& pipe);
    // A leaf that rises from the origin along z and bends down. It is two-sided.
    struct Leaf {
        float length = 0.5F;
        float width = 0.06F;
        float lift = 60;
        float droop = 60;
        int steps = 3;
        int fingers = 0; // above 0: a frond with this many narrow leaves on each side
    };
    void AddLeaf(const Leaf& leaf);
    // A flat upright board, seen from the front. Its outline has no holes and runs counterclockwise.
    void AddBoard(std::span<const Vector2> outline, float thickness);
    // Crossed wires in an upright rectangle, visible from both sides.
    void AddFence(Vector2 size, float gap, float wire);
    // An upright picture from the sheet of prints, facing -z. It can be curved around a vertical axis behind it.
    void AddPrint(Vector2 size, Rect onSheet, float round);
    // The same, cut to a disc.
    void AddRoundPrint(Vector2 size, Rect onSheet);

    struct Place {
        Vector3 position;
        Quaternion rotation;
        Vector3 scale{1, 1, 1}; // negative values mirror
    };
    void Join(const Piece& other, const Place& place);
    // Merges identical corners.
    void Weld();

private:
    std::uint32_t AddCorner(Vector3 position, Vector3 normal, Vector2 uv);
    void AddTriangle(std::uint32_t a, std::uint32_t b, std::uint32_t c);
    void AddSquares(std::uint32_t first, std::size_t rows, std::size_t columns);
    void AddFrond(const Leaf& leaf);
    void AddFace(Vector3 middle, Vector3 across, Vector3 up);
    std::vector<std::uint32_t>& Triangles();
};

}
