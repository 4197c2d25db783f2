#pragma once

#include "base/engine/Asset.h"
#include "base/engine/animation/Skeleton.h"
#include "base/engine/physics/RigidBody.h"

#include <string>
#include <vector>

namespace tolvex {

// A part of a falling body: a capsule along a bone.
struct RagdollPiece {
    std::string bone;
    std::string hangsOn; // the bone of the parent piece; empty for the first
    float radius = 0.05F;
    float length = 0.2F;
    float mass = 5;
    Joint joint;

    DESCRIBED(RagdollPiece)
};

// Turns an animated body into a falling one. Creates a rigid body for each piece on the bones below its parent. The
// bodies follow the animation until Fall.
class Ragdoll : public Component {
public:
    Asset<Skeleton> skeleton; // the rest pose
    std::vector<RagdollPiece> pieces;

    const std::vector<Ref<RigidBody>>& Bodies() const { return bodies; }
    // Starts with the speed of the animation. `force` pushes each piece until the fall ends.
    void Fall(Vector3 force = {});
    void StopFalling();

    void Started() override;
    void LateFrame() override;

    DESCRIBED(Ragdoll)

private:
    Quaternion RestBetween(const std::string& bone, const std::string& above) const;

    struct Moving {
        Vector3 place;
        Vector3 speed; // in metres per second
    };
    std::vector<Ref<RigidBody>> bodies;
    std::vector<Moving> moving; // the same pieces while they are animated
};

}
