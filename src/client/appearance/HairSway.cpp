#include "client/appearance/HairSway.h"

#include "base/engine/World.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

namespace {

constexpr float Length = 0.25F;
constexpr float Weight = 0.7F; // 0: stiff; 1: hangs straight down, whatever the head's angle
constexpr float Pull = 110;
constexpr float Drag = 9;
constexpr float Longest = 1.F / 30; // the longest time step that stays stable
constexpr float Lost = 0.6F;        // a larger distance means that the fighter was moved elsewhere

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
    const Vector3 root = Object().Position();
    const Vector3 still = head.Rotation() * rest * Vector3(0, 1, 0);
    Vector3 way = Lerp(still, Vector3(0, -1, 0), Weight).Normalized();
    // Keeps the hair behind the neck, wherever the head turns. If a fighter bows, it lies there and doesn't stand up.
    const SceneObject& chest = *head.Parent()->Parent();
    const Vector3 back = chest.Rotation() * Vector3(0, 0, -1);
    constexpr float off = 0.16F;
    if (Dot(way, back) < off) {
        const Vector3 both = way + still;
        way = ((both - back * Dot(both, back)).Normalized() + back * off).Normalized();
    }
    const Vector3 goal = root + way * Length;
    if (!swings || (tip - goal).Length() > Lost) {
        tip = goal;
        speed = {};
        swings = true;
    }
    const float seconds = std::min(World::Current().GetTime().Delta(), Longest);
    speed += ((goal - tip) * Pull - speed * Drag) * seconds;
    tip += speed * seconds;
    const Vector3 now = (tip - root).Normalized();
    tip = root + now * Length;
    Object().SetRotation(Between(still, now) * head.Rotation() * rest);
}

}
