#pragma once

#include "base/engine/Template.h"
#include "base/engine/animation/Animator.h"
#include "client/fighters/FighterInfo.h"
#include "client/gym/GymGrid.h"

#include <vector>

namespace tolvex {

class GymMembersManager;

// A fighter who strolls through the gym, with a break now and then. Somebody who taps him makes him stop and look up.
class GymMember : public Component {
public:
    Vector2 targetMovingSpeed{0.8F, 1.3F}; // bounds, in metres a second

    void Init(FighterPointer fighter, GymMembersManager& others);
    const FighterPointer& FighterData() const { return fighter; }

    // On the floor: x and z of the world.
    Vector2 CurrentPosition() const;
    GridVector Cell() const { return GymGrid::CellUnder(CurrentPosition()); }
    // The cells that nobody else may enter now: where they stand, and where their step leads.
    std::vector<GridVector> TakenCells() const;
    bool IsBetweenCells() const { return isStepping; }
    void StandAt(Vector2 place);
    // Whoever has no way to go stays where he is.
    void StartMoving(std::vector<Vector2> path);
    bool WillPass(GridVector cell) const;
    // Straight away, without a break or a detour.
    bool IsGoingTo(GridVector cell) const;
    bool HasFreeWay(const GymGrid& grid) const;

    // Stands still and turns to the camera; walks on later.
    void Freeze();
    void Unfreeze();
    bool IsFrozen() const { return isFrozen; }
    // The same for a moment.
    void LookUp();

    // After these he goes on with his way. Some things he does only with room around him.
    void TakeBreak(bool hasRoom);
    void TalkTo(GymMember& other);
    void EndBreak();
    bool IsOnBreak() const { return breakLeft > 0; }
    bool IsTalking() const { return IsOnBreak() && company; }

    void Frame() override;
    void Hidden() override;

    DESCRIBED(GymMember)

private:
    void Show(const std::string& state);
    void UpdateAppearance();
    void Listen(GymMember& other, const char* state);
    bool MayStep() const;
    void WalkOn(float seconds);
    void Wait(float seconds);
    void TurnTo(Vector2 way, float seconds);
    Vector2 WayToCamera() const;

    FighterPointer fighter;
    std::string look; // as he is dressed now
    Ref<Animator> animator;
    Ref<GymMembersManager> others;
    std::vector<Vector2> path;
    std::size_t next = 0;
    bool isStepping = false; // on the way to the next cell, which is theirs already
    float patience = 0;      // in seconds; then they go elsewhere
    float speed = 1;
    bool isFrozen = false;
    float breakLeft = 0; // in seconds
    Ref<GymMember> company;
    Ref<SceneObject> held;
    std::string shown; // state of his animator
};

}
