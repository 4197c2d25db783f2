#pragma once

#include "base/engine/Component.h"
#include "base/engine/Layer.h"

#include <optional>
#include <vector>

namespace tolvex {

// A shape for raycasts and collisions with falling bodies. It follows its object.
class Collider : public Component {
public:
    // Increases when the shape changes.
    std::uint32_t Revision() const { return revision; }

    void Shown() override;
    void Hidden() override;

    DESCRIBED(Collider)

protected:
    void Reshape() { ++revision; }

private:
    std::uint32_t revision = 0;
};

class BoxCollider : public Collider {
public:
    Vector3 Center() const { return center; }
    Vector3 Size() const { return size; }
    void SetCenter(Vector3 value);
    void SetSize(Vector3 value);

    DESCRIBED(BoxCollider)

private:
    Vector3 center;
    Vector3 size{1, 1, 1};
};

// A sphere, or with a height a capsule along the object's y axis.
class CapsuleCollider : public Collider {
public:
    Vector3 Center() const { return center; }
    float Radius() const { return radius; }
    float Height() const { return height; } // total length
    void SetShape(Vector3 center, float radius, float height = 0);

    DESCRIBED(CapsuleCollider)

private:
    Vector3 center;
    float radius = 0.5F;
    float height = 0;
};

struct RayHit {
    Ref<Collider> collider;
    Vector3 point;
    Vector3 normal;
    float distance = 0;

    SceneObject& Object() const { return collider->Object(); }
};

// Raycasts against all visible colliders; also works without a window.
class Physics {
public:
    // The closest hit.
    static std::optional<RayHit> RayCast(const Ray& ray, float distance = 1000, Layers layers = AllLayers);
    // All hits, closest first.
    static std::vector<RayHit> RayCastAll(const Ray& ray, float distance = 1000, Layers layers = AllLayers);
};

}
