#pragma once

#include "base/engine/Component.h"
#include "base/engine/Layer.h"
#include "base/engine/Mesh.h"

#include <optional>
#include <vector>

namespace tolvex {

// A body that rays hit and that falling bodies rest on. It follows its object.
class Collider : public Component {
public:
    // The smallest box along the world's axes round it.
    virtual Bounds WorldBounds() const = 0;
    // Grows when its shape changed.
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
    Bounds WorldBounds() const override;

    DESCRIBED(BoxCollider)

private:
    Vector3 center;
    Vector3 size{1, 1, 1};
};

// A ball, or with a height a capsule along the object's y axis.
class CapsuleCollider : public Collider {
public:
    Vector3 Center() const { return center; }
    float Radius() const { return radius; }
    float Height() const { return height; } // from end to end
    void SetShape(Vector3 center, float radius, float height = 0);
    Bounds WorldBounds() const override;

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

// The colliders that are in view, without a window too.
class Physics {
public:
    // The nearest hit.
    static std::optional<RayHit> RayCast(const Ray& ray, float distance = 1000, Layers layers = AllLayers);
    // All of them, the nearest first.
    static std::vector<RayHit> RayCastAll(const Ray& ray, float distance = 1000, Layers layers = AllLayers);
};

}
