#pragma once

#include "base/engine/Component.h"

namespace tolvex {

// Moves its object as a thing with weight: it falls, is pushed and hangs on others. Its shape is the collider of the same
// object. While it is kinematic it goes where animation and code put it. It moves in the world's fixed steps, and is shown
// between them.
class RigidBody : public Component {
public:
    float mass = 1;
    float drag = 0.05F;
    float angularDrag = 0.3F;
    bool useGravity = true;

    bool IsKinematic() const { return kinematic; }
    void SetKinematic(bool value);

    // Pushes it until it is changed, in newtons.
    void SetConstantForce(Vector3 value);
    Vector3 ConstantForce() const { return constantForce; }
    // Changes its speed at once, in newton seconds.
    void AddImpulse(Vector3 impulse);
    Vector3 Velocity() const;

    // What it hangs on, by a joint at its own object's origin. How far it can turn there: to the sides, and round its
    // own length, in degrees.
    Ref<RigidBody> hangsOn;
    float swing = 45;
    float twist = 20;

    void Shown() override;
    void Hidden() override;

    DESCRIBED(RigidBody)

private:
    bool kinematic = true;
    Vector3 constantForce;
};

}
