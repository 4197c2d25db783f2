#pragma once

#include "base/engine/Template.h"
#include "base/engine/animation/Animator.h"
#include "client/fighters/FighterInfo.h"

#include <vector>

namespace tolvex {

// A fighter who strolls through the gym. Somebody who taps him makes him stop and look up.
class GymMember : public Component {
public:
    Vector2 targetMovingSpeed{0.9F, 1.5F}; // bounds, in metres a second

    void Init(FighterPointer fighter, Delegate<GymMember&> finishedWalking);
    const FighterPointer& FighterData() const { return fighter; }

    // On the floor: x and z of the world.
    Vector2 CurrentPosition() const;
    void StandAt(Vector2 place);
    // Whoever has no way to go stays where he is.
    void StartMoving(std::vector<Vector2> path);

    // Stands still and turns to the camera; walks on later.
    void Freeze();
    void Unfreeze();
    bool IsFrozen() const { return isFrozen; }

    void Frame() override;

    DESCRIBED(GymMember)

private:
    void WalkOn(float seconds);
    void TurnTo(Vector2 way, float seconds);
    Vector2 WayToCamera() const;

    FighterPointer fighter;
    Ref<Animator> animator;
    Delegate<GymMember&> finishedWalking;
    std::vector<Vector2> path;
    std::size_t next = 0;
    float speed = 1;
    bool isFrozen = false;
};

}
