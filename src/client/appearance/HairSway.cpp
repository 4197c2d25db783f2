#include "client/appearance/HairSway.h"

#include "base/engine/World.h"

#include <cmath>

namespace tolvex {

namespace {

constexpr float Length = 0.25F;
const Vector3 behindNeck(0, 0.25F, -0.06F); // relative to the chest; hair that points there lies along the neck
constexpr float Pull = 110;
constexpr float Drag = 9;
constexpr float Lost = 0.6F; // a larger distance means that the fighter was moved elsewhere

Quaternion Between(Vector3 from, Vector3 to) {
    const Vector3 axis = Cross(from, to);
    const float sine = axis.Length();
    if (sine < 1e-5F) return {};
    return Quaternion::FromAxis(axis * (1 / sine), std::atan2(sine, Dot(from, to)) * 180 / Pi);
}

}

DESCRIBE(HairSway, Component) {}

void HairSway::Started() {
    rest = Object().LocalRotation();
}

void HairSway::LateFrame() {
    const SceneObject& head = *Object().Parent();
    const SceneObject& chest = *head.Parent()->Parent();
    const Vector3 root = Object().Position();
    const Vector3 still = head.Rotation() * rest * Vector3(0, 1, 0);
    const Vector3 goal = root + (chest.ToWorld(behindNeck) - root).Normalized() * Length;
    if (!swings || (tip - goal).Length() > Lost) {
        tip = goal;
        speed = {};
        swings = true;
    }
    const float seconds = World::Current().GetTime().Delta();
    // Uses the forces at the end of the frame, so that long frames don't make the hair swing wider and wider.
    speed = (speed + (goal - tip) * (Pull * seconds)) * (1 / (1 + (Drag + Pull * seconds) * seconds));
    tip += speed * seconds;
    const Vector3 now = (tip - root).Normalized();
    tip = root + now * Length;
    Object().SetRotation(Between(still, now) * head.Rotation() * rest);
}

}
