#include "client/gym/views/GymMember.h"

#include "base/core/RandomGenerator.h"
#include "base/engine/Camera.h"
#include "base/engine/World.h"
#include "client/gym/views/GymFighter.h"
#include "client/screens/ScreenHooks.h"

#include <cmath>

namespace tolvex {

namespace {

// Feet that walk with the clip's own speed cover so many metres a second, and do not slide.
constexpr float WalkOfClip = 1.25F;
constexpr float TurnsPerSecond = 7;

}

DESCRIBE(GymMember) {
    d.Base<Component>().Field("targetMovingSpeed", &GymMember::targetMovingSpeed);
}

void GymMember::Init(FighterPointer shown, Delegate<GymMember&> finished) {
    fighter = std::move(shown);
    finishedWalking = std::move(finished);
    animator = GymFighter::Make(*fighter, GymFighter::Place::Strolling, &Object());
    Object().SetName(fighter->fighterSimpleDTO()->Info->FirstName + " " + fighter->fighterSimpleDTO()->Info->LastName);
}

Vector2 GymMember::CurrentPosition() const {
    const Vector3 place = Object().Position();
    return {place.x, place.z};
}

void GymMember::StandAt(Vector2 place) {
    Object().SetPosition({place.x, 0, place.y});
}

void GymMember::StartMoving(std::vector<Vector2> way) {
    path = std::move(way);
    next = 1; // he stands at the first
    speed = Lerp(targetMovingSpeed.x, targetMovingSpeed.y, static_cast<float>(CustomRandom::Random().NextDouble()));
}

void GymMember::Freeze() {
    isFrozen = true;
}

void GymMember::Unfreeze() {
    isFrozen = false;
}

void GymMember::Frame() {
    const float seconds = World::Current().GetTime().Delta();
    const bool walks = !isFrozen && next < path.size();
    if (animator) {
        animator->SetBool("walking", walks);
        animator->SetFloat("speed", speed / WalkOfClip);
    }
    if (walks)
        WalkOn(seconds);
    else if (isFrozen)
        TurnTo(WayToCamera(), seconds);
}

void GymMember::WalkOn(float seconds) {
    const Vector2 here = CurrentPosition();
    const Vector2 way = path[next] - here;
    const float step = speed * seconds;
    TurnTo(way, seconds);
    if (way.Length() > step) return StandAt(here + way * (step / way.Length()));
    StandAt(path[next]);
    if (++next == path.size()) finishedWalking(*this);
}

void GymMember::TurnTo(Vector2 way, float seconds) {
    if (way.Length() < 0.01F) return;
    const Quaternion there = Quaternion::Looking(Vector3(way.x, 0, way.y).Normalized());
    Object().SetLocalRotation(Slerp(Object().LocalRotation(), there, 1 - std::exp(-TurnsPerSecond * seconds)));
}

Vector2 GymMember::WayToCamera() const {
    const Camera* const camera = GymCamera();
    if (!camera) return {};
    const Vector3 way = camera->Object().Position() - Object().Position();
    return {way.x, way.z};
}

}
