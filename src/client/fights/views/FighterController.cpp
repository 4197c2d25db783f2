/*
 * Plays a fighter's clips and then corrects the legs, so that the feet don't slide when the body
 * is moved. CrossFade and Reset drive the animator; LateFrame passes each foot to Follow, which
 * picks its place and lets Bring bend the leg to reach it. Once isOut is set and the hips are low,
 * the ragdoll takes over and the legs are left alone until Reset. Created has to run first,
 * because it finds the bones.
 */
#include "client/fights/views/FighterController.h"

#include "base/core/Log.h"
#include "base/engine/World.h"
#include "client/player/GameConfig.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

DESCRIBE(FighterController, Component) {}

namespace {

constexpr const char* readyClip = "Standing_idle_Attacker";

float Ease(float t) {
    t = std::clamp(t, 0.F, 1.F);
    return t * t * (3 - 2 * t);
}

// The shortest rotation from one direction to another.
Quaternion Between(Vector3 from, Vector3 to) {
    const Vector3 axis = Cross(from, to);
    // Nearly parallel directions give no axis that could be normalized, so the result is no
    // rotation.
    if (axis.Length() < 1e-6F) return {};
    // Both lengths scale the sine and the cosine alike, so the vectors needn't be normalized.
    return Quaternion::FromAxis(axis.Normalized(), std::atan2(axis.Length(), Dot(from, to)) * 180 / Pi);
}

}

void FighterController::Created() {
    anim = GetComponent<Animator>();
    look = GetComponent<FighterLook>();
    const auto bone = [&](const std::string& name) { return Ref(Object().FindDeepChild(name)); };
    pelvis = bone("Pelvis");
    chest = bone("Spine2");
    head = bone("Head");
    ragdoll = Object().GetComponentInChildren<Ragdoll>();
    for (std::size_t i = 0; i < feet.size(); ++i) {
        const std::string side = i ? "Right" : "Left";
        feet[i].thigh = bone(side + "Thigh");
        feet[i].shin = bone(side + "Shin");
        feet[i].ankle = bone(side + "Foot");
        feet[i].toes = bone(side + "Toes");
    }
}

void FighterController::Reset() {
    // Clears the flag while reading it, so the ragdoll and the physics steps are restored once,
    // and only after a fall.
    if (std::exchange(isFalling, false)) {
        ragdoll->StopFalling();
        GameConfig::UseRegularSteps();
    }
    isOut = false;
    feetKnown = false;
    anim->speed = 1;
    anim->Play(readyClip);
}

void FighterController::CrossFade(const Run& run) {
    if (!anim->HasState(run.state)) {
        Log::e("There is no motion " + run.state, LogGroup::Fights);
        return;
    }
    // Fits the clip into the wanted time: a clip of 3 s that should take 2 s plays at speed 1.5.
    // If either length is missing, the speed is normal.
    anim->speed = run.seconds > 0 && run.clipLength > 0 ? run.clipLength / run.seconds : 1;
    // The start is passed as a share of the playing time, so 0.5 s late in 2 s gives 0.25.
    anim->CrossFadeInSeconds(run.state, run.fade, 0, run.seconds > 0 ? run.late / run.seconds : 0);
}

Vector3 FighterController::Ahead() const {
    return Cross(chest->Rotation() * Vector3(1, 0, 0), {0, 1, 0}).Normalized();
}

bool FighterController::Stands() const {
    return pelvis->Position().y - Object().Position().y > 0.5F;
}

float FighterController::Yaw() const {
    const Vector3 ahead = Object().Forward();
    return std::atan2(ahead.x, ahead.z) * 180 / Pi;
}

// Runs after the animation to correct the legs.
void FighterController::LateFrame() {
    const float seconds = World::Current().GetTime().Delta();
    if (!pelvis || seconds <= 0 || isFalling) return;
    constexpr float givesWay = 0.62F; // hip height below which physics takes over the fall
    if (isOut && ragdoll && Hips().y - Object().Position().y < givesWay) {
        isFalling = true;
        // Stays in force until Reset switches back to the regular steps.
        GameConfig::UsePhysicsSteps();
        return ragdoll->Fall();
    }
    // Accepts the animated pose as it is, so that a reset or a jump isn't taken for sliding feet.
    if (!feetKnown)
        for (Foot& foot : feet) {
            foot.at = foot.toes->Position();
            foot.yaw = Yaw();
            foot.off = {};
            foot.turned = 0;
            foot.step = -1;
        }
    feetKnown = true;
    // The left foot goes first: if both need a step in the same frame, it starts and the right one
    // waits.
    for (std::size_t i = 0; i < feet.size(); ++i)
        Follow(feet[i], feet[1 - i], seconds);
}

void FighterController::Follow(Foot& foot, const Foot& other, float seconds) {
    constexpr float farOff = 0.06F;   // meters after which the foot steps
    constexpr float turnedOff = 14;   // degrees
    constexpr float stepTime = 0.22F; // seconds
    constexpr float lift = 0.035F;
    constexpr float onFloor = 0.045F; // height of toes that carry weight
    const Vector3 toes = foot.toes->Position();
    const float yaw = Yaw();
    // A foot is stepping, planted or in the air. A step fades out the offset it began with,
    // planting builds the offset up, and in the air it decays.
    if (foot.step >= 0) {
        foot.step = std::min(1.F, foot.step + seconds / stepTime);
        foot.off = foot.offBefore * (1 - Ease(foot.step));
        foot.turned = foot.turnedBefore * (1 - Ease(foot.step));
    } else if (toes.y - Object().Position().y < onFloor && Stands() && !isOut) {
        // Holds the toes where they were in the last frame. If the body moves 0.025 m per frame,
        // the offset grows to 0.025, 0.05 and 0.075, and the third frame starts a step.
        foot.off = foot.at - toes;
        foot.off.y = 0;
        // Takes the short way round: a turn from 179 to -179 degrees counts as -2, not 358.
        foot.turned += std::remainder(foot.yaw - yaw, 360.F);
        // A foot may start while the other is in the last fifth of its step, but not earlier.
        const bool othersTurn = other.step >= 0 && other.step < 0.8F;
        if (!othersTurn && (foot.off.Length() > farOff || std::abs(foot.turned) > turnedOff)) {
            foot.step = 0;
            foot.offBefore = foot.off;
            foot.turnedBefore = foot.turned;
        }
    } else {
        // Depends on elapsed time, not on the number of frames; after 0.1 s about 41% is left.
        const float left = std::exp(-9 * seconds);
        foot.off = foot.off * left;
        foot.turned *= left;
    }
    foot.yaw = yaw;
    Vector3 off = foot.off;
    // The arc is highest in the middle of the step. Short steps rise less: an offset of 0.03 m
    // gives half the lift.
    if (foot.step >= 0) off.y = lift * std::sin(foot.step * Pi) * std::min(1.F, foot.offBefore.Length() / farOff);
    if (foot.step >= 1) foot.step = -1;
    foot.at = toes + Vector3(off.x, 0, off.z);
    if (off.Length() < 0.001F && std::abs(foot.turned) < 0.1F) return;
    // Rotated around the toes.
    const Vector3 heel = foot.ankle->Position() - toes;
    Bring(foot, toes + off + Quaternion::FromAxis({0, 1, 0}, foot.turned) * heel, foot.turned);
}

// Moves the foot to a position; the knee follows.
void FighterController::Bring(const Foot& foot, Vector3 ankle, float turned) {
    const Quaternion flat = Quaternion::FromAxis({0, 1, 0}, turned) * foot.ankle->Rotation();
    const Vector3 hip = foot.thigh->Position();
    const Vector3 bent = foot.shin->Position() - hip;
    const Vector3 calf = foot.ankle->Position() - foot.shin->Position();
    const float upper = bent.Length();
    const float lower = calf.Length();
    // Keeps the leg a solvable triangle that is never quite straight. Bones of 0.45 and 0.43 m
    // allow distances from 0.03 to about 0.879 m.
    const float far = std::clamp((ankle - hip).Length(), std::abs(upper - lower) + 0.01F, (upper + lower) * 0.999F);
    const Vector3 way = (ankle - hip).Normalized();
    // Law of cosines: how far along the line from hip to ankle the knee lies. With both bones 0.5
    // and a distance of 0.8, this is 0.4, and the knee stands out by 0.3.
    const float along = (upper * upper - lower * lower + far * far) / (2 * far);
    // The part of the thigh at right angles to that line, so the knee keeps bending to the side
    // the animation chose.
    const Vector3 out = (bent - way * Dot(bent, way)).Normalized();
    const Vector3 knee = way * along + out * std::sqrt(std::max(0.F, upper * upper - along * along));
    const Quaternion swing = Between(bent, knee);
    const Quaternion below = Between(swing * calf, way * far - knee) * swing * foot.shin->Rotation();
    // From the hip down, because turning a bone carries those below it. All inputs were read
    // before this point for the same reason.
    foot.thigh->SetRotation(swing * foot.thigh->Rotation());
    foot.shin->SetRotation(below);
    foot.ankle->SetRotation(flat);
}

}
