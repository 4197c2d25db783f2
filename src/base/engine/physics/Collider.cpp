#include "base/engine/physics/Collider.h"

#include "base/engine/backend/physics/BodyWorld.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

namespace {

Vector3 Absolute(Vector3 v) {
    return {std::abs(v.x), std::abs(v.y), std::abs(v.z)};
}

}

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

Bounds BoxCollider::WorldBounds() const {
    const Vector3 middle = Object().ToWorld(center);
    const Vector3 half = size * Object().Scale() * 0.5F;
    const Quaternion turned = Object().Rotation();
    const Vector3 reach = Absolute(turned * Vector3(half.x, 0, 0)) + Absolute(turned * Vector3(0, half.y, 0)) +
                          Absolute(turned * Vector3(0, 0, half.z));
    return {middle - reach, middle + reach};
}

void CapsuleCollider::SetShape(Vector3 newCenter, float newRadius, float newHeight) {
    center = newCenter;
    radius = newRadius;
    height = newHeight;
    Reshape();
}

Bounds CapsuleCollider::WorldBounds() const {
    const float scale = Object().Scale().y;
    const Vector3 middle = Object().ToWorld(center);
    const float straight = std::max(height / 2 - radius, 0.F) * scale;
    const Vector3 reach = Absolute(Object().Rotation() * Vector3(0, straight, 0)) +
                          Vector3(radius * scale, radius * scale, radius * scale);
    return {middle - reach, middle + reach};
}

std::optional<RayHit> Physics::RayCast(const Ray& ray, float distance, Layers layers) {
    const auto hits = RayCastAll(ray, distance, layers);
    return hits.empty() ? std::nullopt : std::optional(hits.front());
}

std::vector<RayHit> Physics::RayCastAll(const Ray& ray, float distance, Layers layers) {
    std::vector<RayHit> hits = BodyWorld::Get().Cast(ray, distance, layers);
    std::ranges::stable_sort(hits, {}, &RayHit::distance);
    return hits;
}

}
