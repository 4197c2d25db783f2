/*
 * Passes a body between animation and physics: Release hands it to the body world while it is
 * shown and not kinematic, and Hold takes it back.
 */
#include "base/engine/physics/RigidBody.h"

#include "base/engine/backend/physics/BodyWorld.h"

namespace tolvex {

DESCRIBE(Joint) {
    FIELDS(swing, twist, middle);
}

DESCRIBE(RigidBody, Component) {}

void RigidBody::Shown() {
    if (!kinematic) BodyWorld::Get().Release(*this);
}

void RigidBody::Hidden() {
    BodyWorld::Get().Hold(*this);
}

void RigidBody::SetKinematic(bool value) {
    if (kinematic == value) return;
    kinematic = value;
    // A hidden body only notes the flag; Shown acts on it later.
    if (!ActiveAndEnabled()) return;
    if (kinematic)
        BodyWorld::Get().Hold(*this);
    else
        BodyWorld::Get().Release(*this);
}

void RigidBody::AddImpulse(Vector3 impulse) {
    BodyWorld::Get().Push(*this, impulse);
}

void RigidBody::HangOn(RigidBody& other, Joint how, Quaternion restTurn) {
    hangsOn = &other;
    joint = how;
    rest = restTurn;
}

}
