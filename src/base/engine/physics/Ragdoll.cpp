/*
 * Hands an animated skeleton over to the physics and back. Started puts a capsule and a rigid body
 * on each piece's bone and joins it to its parent piece. Until Fall, LateFrame measures how fast
 * the animation moves these bones; `moving` and `bodies` share their indices. Fall turns the
 * speeds into impulses, so that the motion carries on, and StopFalling returns the bones to the
 * animator.
 */
#include "base/engine/physics/Ragdoll.h"

#include "base/core/Log.h"
#include "base/engine/World.h"
#include "base/engine/animation/Animator.h"
#include "base/engine/physics/Collider.h"

#include <map>

namespace tolvex {

DESCRIBE(RagdollPiece) {
    FIELDS(bone, hangsOn, radius, length, mass, joint);
}

DESCRIBE(Ragdoll, Component) {
    FIELDS(skeleton, pieces);
}

// A bone's rotation at rest, relative to a parent bone.
Quaternion Ragdoll::RestBetween(const std::string& bone, const std::string& above) const {
    // Multiplies the rotations from the bone upwards, each parent on the left, and stops before
    // `above`, whose own rotation must not count.
    Quaternion turn;
    const Skeleton& rest = *skeleton.Get();
    for (int i = rest.Find(bone); i >= 0 && rest.bones[static_cast<std::size_t>(i)].name != above;
         i = rest.bones[static_cast<std::size_t>(i)].parent)
        turn = rest.bones[static_cast<std::size_t>(i)].rotation * turn;
    return turn;
}

void Ragdoll::Started() {
    SceneObject* const body = Object().Parent();
    if (!body || !skeleton) return;
    std::map<std::string, RigidBody*> made;
    for (const RagdollPiece& piece : pieces) {
        SceneObject* const bone = body->FindDeepChild(piece.bone);
        if (!bone) {
            Log::w("The ragdoll needs the bone " + piece.bone + ", which the fighter does not have.", LogGroup::Assets);
            continue;
        }
        auto* const shape = bone->GetOrAddComponent<CapsuleCollider>();
        // The capsule reaches half a radius past both ends of the bone: length 0.2 and radius 0.05
        // give a height of 0.25, centred at 0.1.
        shape->SetShape({0, piece.length / 2, 0}, piece.radius, piece.length + piece.radius);
        auto* const part = bone->GetOrAddComponent<RigidBody>();
        part->mass = piece.mass;
        // Parents must come before their children in `pieces`, otherwise the joint is left out.
        if (const auto above = made.find(piece.hangsOn); above != made.end())
            part->HangOn(*above->second, piece.joint, RestBetween(piece.bone, piece.hangsOn));
        made[piece.bone] = part;
        bodies.emplace_back(part);
    }
}

void Ragdoll::LateFrame() {
    const float seconds = World::Current().GetTime().Delta();
    // New entries have no earlier place to measure from, so their speed starts at zero.
    const bool isNew = moving.size() != bodies.size();
    moving.resize(bodies.size());
    for (std::size_t i = 0; i < bodies.size(); ++i) {
        if (!bodies[i] || !bodies[i]->IsKinematic()) continue;
        const Vector3 place = bodies[i]->Object().Position();
        if (seconds > 0) moving[i].speed = isNew ? Vector3() : (place - moving[i].place) * (1 / seconds);
        moving[i].place = place;
    }
}

void Ragdoll::Fall(Vector3 force) {
    if (auto* const animator = Object().GetComponentInParent<Animator>()) animator->SetEnabled(false);
    for (std::size_t i = 0; i < bodies.size(); ++i) {
        const auto& part = bodies[i];
        if (!part) continue;
        part->constantForce = force;
        part->SetKinematic(false);
        if (i < moving.size()) part->AddImpulse(moving[i].speed * part->mass);
    }
}

void Ragdoll::StopFalling() {
    for (const auto& part : bodies)
        if (part) part->SetKinematic(true);
    if (auto* const animator = Object().GetComponentInParent<Animator>()) animator->SetEnabled(true);
}

}
