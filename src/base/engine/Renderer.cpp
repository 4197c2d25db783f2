/*
 * Registers visible renderers in the stage's list, gives objects their own materials and tests
 * rays against meshes. Shown and Hidden keep the list in step, so it holds no renderer after its
 * Hidden. HitBy takes the world positions from Corners and passes each triangle to DistanceTo.
 */
#include "base/engine/Renderer.h"

#include "base/engine/Stage.h"

namespace tolvex {

namespace {

// Finds where the ray meets the triangle's plane, then checks that this point is on the inner side
// of all three edges. The normal follows the order of the corners, so both sides count. A slope of
// 0 means a parallel ray or a triangle without area.
std::optional<float> DistanceTo(Vector3 a, Vector3 b, Vector3 c, const Ray& ray) {
    const Vector3 normal = Cross(b - a, c - a);
    const float slope = Dot(ray.direction, normal);
    if (slope == 0) return std::nullopt;
    const float distance = Dot(a - ray.origin, normal) / slope;
    const Vector3 point = ray.At(distance);
    const auto isInside = [&](Vector3 from, Vector3 to) { return Dot(Cross(to - from, point - from), normal) >= 0; };
    if (distance < 0 || !isInside(a, b) || !isInside(b, c) || !isInside(c, a)) return std::nullopt;
    return distance;
}

}

DESCRIBE(Renderer, Component) {
    FIELDS(materials, colors, castShadows, receiveShadows);
}

DESCRIBE(MeshRenderer, Renderer) {
    FIELDS(mesh);
}

void Renderer::Created() {
    for (std::size_t part = 0; part < colors.size(); ++part)
        OwnMaterial(part).SetColor("_Color", colors[part]);
}

void Renderer::Shown() {
    Stage::Get().renderers.push_back(this);
}

void Renderer::Hidden() {
    std::erase(Stage::Get().renderers, this);
}

Material& Renderer::OwnMaterial(std::size_t part) {
    // New entries repeat the last material, which these parts were using anyway.
    if (materials.size() <= part) materials.resize(part + 1, materials.empty() ? Asset<Material>() : materials.back());
    if (ownMaterials.size() <= part) ownMaterials.resize(part + 1);
    // If the material was replaced since then, change the new one.
    if (!ownMaterials[part] || materials[part].Get() != ownMaterials[part]) {
        const auto& shared = materials[part].Get();
        ownMaterials[part] = shared ? shared->Copy() : std::make_shared<Material>("Standard");
        // Later calls find the same material in both lists and return it without another copy.
        materials[part] = ownMaterials[part];
    }
    return *ownMaterials[part];
}

std::vector<Vector3> MeshRenderer::Corners() {
    std::vector<Vector3> corners = mesh->positions;
    for (Vector3& corner : corners)
        corner = Object().ToWorld(corner);
    return corners;
}

std::optional<float> MeshRenderer::HitBy(const Ray& ray) {
    std::optional<float> nearest;
    if (!mesh.Get()) return nearest;
    // The ray is in world space, so the corners are converted once, before the triangles share
    // them.
    const std::vector<Vector3> corners = Corners();
    for (const auto& part : mesh->parts)
        for (std::size_t i = 0; i + 2 < part.size(); i += 3) {
            const auto distance = DistanceTo(corners[part[i]], corners[part[i + 1]], corners[part[i + 2]], ray);
            if (distance && (!nearest || *distance < *nearest)) nearest = distance;
        }
    return nearest;
}

}
