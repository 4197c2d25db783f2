#pragma once

#include "base/engine/Mesh.h"

#include <span>
#include <vector>

namespace tolvex {

// Part of a thing: a mesh in one part whose texture coordinates are metres along its surface. Whatever is added is made
// of `made`: a colour, and in its alpha what Furniture.glsl calls the kind and the wear of a surface.
class Piece {
public:
    Mesh mesh;
    UiColor made;
    // Flat faces are cut so that no edge is longer. Light and shade lie on the corners.
    float longestEdge = 0.45F;
    // For those who see it small, or on a slow device: fewer segments, and no round edges on what is thin.
    bool coarse = false;

    using Line = std::vector<Vector3>;
    // Lines of equally many points, one over the other; seen from outside they run against the clock. The surface is
    // smooth but where a line stands twice. Its grain runs along the lines, or up across them.
    enum class Grain : bool { Along, Across };
    void AddSheet(const std::vector<Line>& lines, Grain grain = Grain::Along);

    // Its edges are rounded to the eye by two triangles each.
    void AddBox(Vector3 size, float round);
    // A profile of (distance from the axis, height), turned round the y axis.
    void AddTurned(std::span<const Vector2> profile, int segments);
    void AddBall(Vector3 radii, int segments);
    void AddCapsule(float radius, float height, int segments);
    // A padded cushion that stands on its origin, with rounded corners seen from above and a seam round it.
    void AddCushion(Vector3 size, float corner, UiColor seam);
    // Along a path whose corners are bent by a radius. Its thickness may change towards the end.
    struct Pipe {
        Vector2 radius{0.02F, 0.02F};
        float bend = 0;
        int sides = 8;
        bool square = false;
    };
    void AddPipe(const Line& path, const Pipe& pipe);
    // A leaf that rises from the origin along z and droops. It is seen from both sides.
    struct Leaf {
        float length = 0.5F;
        float width = 0.06F;
        float lift = 60;
        float droop = 60;
        int steps = 3;
        int fingers = 0; // more than none make it a frond with so many narrow leaves on each side
    };
    void AddLeaf(const Leaf& leaf);
    // A flat board, upright and seen from the front: any outline without holes, against the clock.
    void AddBoard(std::span<const Vector2> outline, float thickness);
    // Crossed wires that fill an upright rectangle, to look through from both sides.
    void AddFence(Vector2 size, float gap, float wire);
    // A picture from the sheet of prints, upright and seen from the front, which is -z. It may lie round an upright axis
    // behind it.
    void AddPrint(Vector2 size, Rect onSheet, float round);
    // The same cut to a disc.
    void AddRoundPrint(Vector2 size, Rect onSheet);

    struct Place {
        Vector3 position;
        Quaternion rotation;
        Vector3 scale{1, 1, 1}; // a negative one mirrors
    };
    void Join(const Piece& other, const Place& place);
    // Corners that are the same become one.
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
