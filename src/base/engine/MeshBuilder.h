#pragma once

#include "base/engine/Mesh.h"

#include <functional>
#include <span>

namespace tolvex {

// Combines simple bodies into one mesh. Each is added at the current `place`, with the current colour and material.
class MeshBuilder {
public:
    struct Place {
        Vector3 position;
        Quaternion rotation;
    };
    Place place;
    Color color;
    std::size_t part = 0;
    // Splits flat faces into parts with edges up to this length, because such surfaces are lit per vertex. 0: no
    // splitting.
    float longestEdge = 0;
    // Cuts off everything below this height.
    float lowest = -1e9F;
    // The part of the material's texture used for each face, from the upper left corner.
    Rect picture{0, 0, 1, 1};

    // `bevel` cuts the edges, so that they catch light.
    void AddBox(Vector3 size, float bevel = 0);
    // A sphere or an ellipsoid.
    void AddBall(Vector3 radii, int segments = 24);
    void AddTube(float lowerRadius, float upperRadius, float height, int segments = 24);
    void AddCapsule(float radius, float height, int segments = 24);
    // A flat rectangle in the xz plane, visible from above.
    void AddPlane(Vector2 size);
    // Rotates a profile of (distance from the axis, height), listed from bottom to top, around the y axis. Repeat a
    // point for a sharp edge.
    void AddTurned(std::span<const Vector2> profile, int segments, Vector3 scale = {1, 1, 1});

    // For any other shape. The front side of a triangle has clockwise corners.
    std::uint32_t AddCorner(Vector3 position, Vector3 normal, Vector2 uv);
    void AddTriangle(std::uint32_t a, std::uint32_t b, std::uint32_t c);

    std::shared_ptr<Mesh> Finish();

private:
    void AddFace(std::span<const Vector3> corners, Vector3 normal);
    void AddGrid(std::span<const Vector3> corners, Vector3 normal, int columns, int rows);

    std::shared_ptr<Mesh> mesh = std::make_shared<Mesh>();
};

}
