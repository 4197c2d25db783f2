#pragma once

#include "base/engine/Mesh.h"

#include <functional>
#include <span>

namespace tolvex {

// Puts simple bodies together to a mesh. Each is added where `place` stands then, in the colour and for the material
// that are set.
class MeshBuilder {
public:
    struct Place {
        Vector3 position;
        Quaternion rotation;
    };
    Place place;
    Color color;
    std::size_t part = 0;
    // Flat faces are cut so that no edge is longer; lamps light such a surface by its corners. 0 leaves them whole.
    float longestEdge = 0;
    // Nothing of it reaches below this height: a tube that lies half in the ground ends there.
    float lowest = -1e9F;
    // Which part of its material's picture lies on a face, from the upper left corner.
    Rect picture{0, 0, 1, 1};

    // Its edges are cut off by `bevel`, so that they catch the light.
    void AddBox(Vector3 size, float bevel = 0);
    // A ball, or an egg of three radii.
    void AddBall(Vector3 radii, int segments = 24);
    void AddTube(float lowerRadius, float upperRadius, float height, int segments = 24);
    void AddCapsule(float radius, float height, int segments = 24);
    // A flat square in the plane of x and z that is seen from above.
    void AddPlane(Vector2 size);
    // A profile of (distance from the axis, height) from bottom to top, turned round the y axis. Corners that stand
    // twice are sharp.
    void AddTurned(std::span<const Vector2> profile, int segments, Vector3 scale = {1, 1, 1});

    // Any other body. Triangles are seen from where their corners run clockwise.
    std::uint32_t AddCorner(Vector3 position, Vector3 normal, Vector2 uv);
    void AddTriangle(std::uint32_t a, std::uint32_t b, std::uint32_t c);

    std::shared_ptr<Mesh> Finish();

private:
    void AddFace(std::span<const Vector3> corners, Vector3 normal);
    void AddGrid(std::span<const Vector3> corners, Vector3 normal, int columns, int rows);

    std::shared_ptr<Mesh> mesh = std::make_shared<Mesh>();
};

}
