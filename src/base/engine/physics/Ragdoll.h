#pragma once

#include "base/engine/Asset.h"
#include "base/engine/animation/Skeleton.h"
#include "base/engine/physics/RigidBody.h"

#include <string>
#include <vector>

namespace tolvex {

// A part of a body as it falls: a capsule along a bone.
struct RagdollPiece {
    std::string bone;
    std::string hangsOn; // another piece's bone; none for the first
    float radius = 0.05F;
    float length = 0.2F;
    float mass = 5;
    Joint joint;

    DESCRIBED(RagdollPiece)
};

// Lets a body that was moved by an animator fall like a thing. It makes a rigid body for each piece on the bones below its
// parent; until somebody releases them they go where animation puts them.
class Ragdoll : public Component {
public:
    Asset<Skeleton> skeleton; // how the bones stand at rest
    std::vector<RagdollPiece> pieces;

    const std::vector<Ref<RigidBody>>& Bodies() const { return bodies; }
    // From the speed that its animation gave it. Every piece is pushed by the force until the fall ends.
    void Fall(Vector3 force = {});
    void StopFalling();

    void Started() override;
    void LateFrame() override;

    DESCRIBED(Ragdoll)

private:
    Quaternion RestBetween(const std::string& bone, const std::string& above) const;

    struct Moving {
        Vector3 place;
        Vector3 speed; // in metres a second
    };
    std::vector<Ref<RigidBody>> bodies;
    std::vector<Moving> moving; // the same pieces, while animation moves them
};

}
