/*
 * Keeps the body world in step with the colliders that are shown, and asks it for raycasts. The
 * shape setters end in Reshape, whose revision number makes a change noticeable from outside.
 */
#include "base/engine/physics/Collider.h"

#include "base/engine/backend/physics/BodyWorld.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(Collider, Component) {}

DESCRIBE(BoxCollider, Collider) {
    FIELDS(center, size);
}

DESCRIBE(CapsuleCollider, Collider) {
    FIELDS(center, radius, height);
}

void Collider::Shown() {
    BodyWorld::Get().Add(*this);
}

void Collider::Hidden() {
    BodyWorld::Get().Remove(*this);
}

void BoxCollider::SetCenter(Vector3 value) {
    center = value;
    Reshape();
}

void BoxCollider::SetSize(Vector3 value) {
    size = value;
    Reshape();
}

void CapsuleCollider::SetShape(Vector3 newCenter, float newRadius, float newHeight) {
    center = newCenter;
    radius = newRadius;
    height = newHeight;
    Reshape();
}

std::optional<RayHit> Physics::RayCast(const Ray& ray, float distance, Layers layers) {
    const auto hits = RayCastAll(ray, distance, layers);
    return hits.empty() ? std::nullopt : std::optional(hits.front());
}

std::vector<RayHit> Physics::RayCastAll(const Ray& ray, float distance, Layers layers) {
    std::vector<RayHit> hits = BodyWorld::Get().Cast(ray, distance, layers);
    // Hits at equal distance keep the order in which the body world gave them. RayCast relies on
    // this sort when it takes the first hit.
    std::ranges::stable_sort(hits, {}, &RayHit::distance);
    return hits;
}

}
