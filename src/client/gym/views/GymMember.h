#pragma once

#include "base/engine/Template.h"
#include "base/engine/animation/Animator.h"
#include "client/fighters/FighterInfo.h"
#include "client/gym/GymGrid.h"

#include <vector>

namespace tolvex {

class GymMembersManager;

// A fighter who walks through the gym and takes breaks. When tapped, they stop and look up.
class GymMember : public Component {
public:
    Vector2 targetMovingSpeed{0.8F, 1.3F}; // minimum and maximum, in metres per second

    void Init(FighterPointer fighter, GymMembersManager& others);
    const FighterPointer& FighterData() const { return fighter; }

    // Floor position: the world's x and z.
    Vector2 CurrentPosition() const;
    GridVector Cell() const { return GymGrid::CellUnder(CurrentPosition()); }
    // The cells that others can't enter now: the fighter's own, and the next one during a step.
    std::vector<GridVector> TakenCells() const;
    bool IsBetweenCells() const { return isStepping; }
    void StandAt(Vector2 place);
    // With an empty path, the fighter stays in place.
    void StartMoving(std::vector<Vector2> path);
    bool WillPass(GridVector cell) const;
    // Whether the fighter walks there directly, without a break or detour.
    bool IsGoingTo(GridVector cell) const;
    std::size_t StepsLeft() const { return path.size() - next; }
    bool HasFreeWay(const GymGrid& grid) const;

    // Stops and turns to the camera; Unfreeze continues the walk.
    void Freeze();
    void Unfreeze();
    bool IsFrozen() const { return isFrozen; }
    // The same for a moment.
    void LookUp();

    // The fighter continues the walk afterwards. Some breaks need free space around.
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
    std::string look; // the current look
    Ref<Animator> animator;
    Ref<GymMembersManager> others;
    std::vector<Vector2> path;
    std::size_t next = 0;
    bool isStepping = false; // on the way to the next cell, which is already reserved
    float patience = 0;      // seconds left to wait on a blocked path
    float speed = 1;
    bool isFrozen = false;
    float breakLeft = 0; // in seconds
    Ref<GymMember> company;
    Ref<SceneObject> held;
    std::string shown; // the animator's current state
};

}
