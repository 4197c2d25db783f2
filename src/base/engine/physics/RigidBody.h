#pragma once

#include "base/engine/Component.h"

namespace tolvex {

// The limits of a joint in degrees to both sides of `middle`: around the body's x and z axes, and around its y axis,
// the bone's length.
struct Joint {
    Vector2 swing{30, 30};
    float twist = 15;
    Quaternion middle; // relative to the rest pose

    DESCRIBED(Joint)
};

// Moves its object physically: it falls, collides and can be connected to others. The collider on the same object
// defines its shape. While it is kinematic, animation and code move it.
class RigidBody : public Component {
public:
    float mass = 1;

    bool IsKinematic() const { return kinematic; }
    void SetKinematic(bool value);

    Vector3 constantForce; // applied until it is changed, in newtons
    // Changes the speed immediately; in newton seconds.
    void AddImpulse(Vector3 impulse);

    // Connects this object's origin to another body. `restTurn` is this body's rotation at rest, relative to the other.
    void HangOn(RigidBody& other, Joint joint, Quaternion restTurn);
    const Ref<RigidBody>& HangsOn() const { return hangsOn; }
    const Joint& GetJoint() const { return joint; }
    Quaternion Rest() const { return rest; } // relative to the other body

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
