#include "base/engine/physics/RigidBody.h"

#include "base/engine/backend/physics/BodyWorld.h"

namespace tolvex {

DESCRIBE(Joint) {
    FIELDS(swing, twist, middle);
}

DESCRIBE(RigidBody, Component) {
    FIELDS(mass, drag, angularDrag, useGravity, kinematic, constantForce);
    OPTIONAL_FIELDS(hangsOn);
    FIELDS(joint);
}

void RigidBody::Created() {
    if (hangsOn) HangOn(*hangsOn, joint);
}

void RigidBody::Shown() {
    if (!kinematic) BodyWorld::Get().Release(*this);
}

void RigidBody::Hidden() {
    BodyWorld::Get().Hold(*this);
}

void RigidBody::SetKinematic(bool value) {
    if (kinematic == value) return;
    kinematic = value;
    if (!ActiveAndEnabled()) return;
    if (kinematic)
        BodyWorld::Get().Hold(*this);
    else
        BodyWorld::Get().Release(*this);
}

void RigidBody::AddImpulse(Vector3 impulse) {
    BodyWorld::Get().Push(*this, impulse);
}

Vector3 RigidBody::Velocity() const {
    return BodyWorld::Get().VelocityOf(*this);
}

void RigidBody::HangOn(RigidBody& other, Joint how) {
    HangOn(other, how, other.Object().Rotation().Inverse() * Object().Rotation());
}

void RigidBody::HangOn(RigidBody& other, Joint how, Quaternion restTurn) {
    hangsOn = &other;
    joint = how;
    rest = restTurn;
}

}
