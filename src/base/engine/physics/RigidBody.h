#pragma once

#include "base/engine/Component.h"

namespace tolvex {

// How a body can turn where it hangs on another, in degrees to both sides of `middle`: round its x and its z axis, and
// round its length, the y axis.
struct Joint {
    Vector2 swing{30, 30};
    float twist = 15;
    Quaternion middle; // seen from how the two stand at rest

    DESCRIBED(Joint)
};

// Moves its object as a thing with weight: it falls, is pushed and hangs on others. Its shape is the collider of the same
// object. While it is kinematic it goes where animation and code put it.
class RigidBody : public Component {
public:
    float mass = 1;
    float drag = 0.05F;
    float angularDrag = 0.3F;
    bool useGravity = true;

    bool IsKinematic() const { return kinematic; }
    void SetKinematic(bool value);

    // Pushes it until it is changed, in newtons.
    Vector3 constantForce;
    // Changes its speed at once, in newton seconds.
    void AddImpulse(Vector3 impulse);
    Vector3 Velocity() const;

    // Hangs at its object's origin on another body. Both stand at rest now.
    void HangOn(RigidBody& other, Joint joint);
    // The same when they stand otherwise now: how this one is turned at rest, seen from the other.
    void HangOn(RigidBody& other, Joint joint, Quaternion restTurn);
    const Ref<RigidBody>& HangsOn() const { return hangsOn; }
    const Joint& GetJoint() const { return joint; }
    Quaternion Rest() const { return rest; } // seen from the other body

    void Created() override;
    void Shown() override;
    void Hidden() override;

    DESCRIBED(RigidBody)

private:
    bool kinematic = true;
    Ref<RigidBody> hangsOn;
    Joint joint;
    Quaternion rest;
};

}
