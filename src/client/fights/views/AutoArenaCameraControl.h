#pragma once

#include "base/core/RandomGenerator.h"
#include "base/engine/Camera.h"
#include "client/fights/FightFlowModule.h"
#include "client/fights/views/FightSimulationEngine.h"

namespace tolvex {

ENUMERATION(ArenaCameraControlMode, std::int32_t, Manual = 0, Locked = 1, Automatic = 2);

// Films a fight from the side, with the player's fighter on the left; lower and closer on the ground, with close-ups of
// good strikes. Dragging gives the player control of the camera for this fight.
class AutoArenaCameraControl : public Component {
public:
    Ref<FightSimulationEngine> simulation;
    Ref<FightAnimationController> fightController;

    // The scene to film. Each scene begins with a cut. The last three show only the fighters, in front of the screen's
    // background; Aside leaves the middle free for text.
    enum class Scene : std::uint8_t { Travel, Intro, Round, Pause, Fall, Winner, Versus, Aside, Result };
    static constexpr float TravelSeconds = 5.5F;
    // `player` selects the fighter for scenes that show one fighter.
    void Show(Scene next, bool player = false);
    // Hides the presented fighters while other screens cover the arena.
    void SetCovered(bool covered);

    const Camera& View() const { return *camera; }

    void NewMovePlayed(const FightMove& move);
    void TriggerCrit();

    ArenaCameraControlMode Mode() const { return mode; }
    // The player's choice for this fight and the next ones.
    void SetCameraMode(ArenaCameraControlMode next);
    // Disables manual control for this fight.
    void Lock() { mode = ArenaCameraControlMode::Locked; }
    // Gives the player control until this fight is over.
    void Hold();
    // Like Hold, and moves the camera around the pair or up and down, in user interface units.
    void Turn(Vector2 units);
    // Only in manual mode. Zooms in steps of the wheel, and turns to the left.
    void Zoom(float steps);
    void Twist(float degrees);

    void Started() override;
    void LateFrame() override;

    DESCRIBED(AutoArenaCameraControl)

private:
    // Relative to the pair: the angle to the side view, the distance, the height, and the height of the point to look
    // at.
    struct Shot {
        float angle = 0, distance = 3, height = 1.5F, aim = 1.05F;
    };
    Shot Choose() const;
    Shot ChooseInRound(float apart, float top) const;
    float HighestHead() const;
    float Across() const;
    Vector3 Focus() const;
    void GoRound(float seconds);
    void ChooseSide(float seconds);
    void Cut();
    void Look(float seconds);
    bool IsStaged() const { return scene >= Scene::Versus; }
    bool IsInHand() const;
    bool CanBeMoved() const { return scene == Scene::Round && mode == ArenaCameraControlMode::Manual; }
    Vector3 Inside(Vector3 eye) const;
    void LookAtStage(float seconds);
    void LookByHand(float seconds);
    Vector3 Tremor() const;
    void LookAtEntrance();
    void LookAtHall();

    Ref<Camera> camera;
    RandomGenerator random{7};
    Scene scene = Scene::Intro;
    float inScene = 0;
    bool isCovered = false;
    bool isPlayers = false; // the fighter to film
    Shot now;
    Vector3 middle;
    float yaw = 0;
    float angle = 0;  // of the normal shot
    float drift = 3;  // degrees per second; the camera never stands still
    float side = 0;   // 180 when the normal side would show only a back
    float hidden = 0; // how many seconds that has been the case
    float sinceCut = 0;
    float sinceClose = 99;
    float close = 0; // seconds left of a close-up
    float closeFrom = 0;
    float shake = 0;
    ArenaCameraControlMode mode = ArenaCameraControlMode::Automatic;
    Shot hand{.angle = 0, .distance = 3.4F, .height = 1.5F}; // the player's manual position
    float stageTop = 0;                                      // top of the visible area for the presented fighters
    float time = 0;
    bool fresh = true;
};

}
