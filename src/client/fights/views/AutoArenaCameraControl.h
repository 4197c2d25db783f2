#pragma once

#include "base/core/RandomGenerator.h"
#include "base/engine/Camera.h"
#include "client/fights/FightFlowModule.h"
#include "client/fights/views/FightSimulationEngine.h"

namespace tolvex {

ENUMERATION(ArenaCameraControlMode, std::int32_t, Manual = 0, Locked = 1, Automatic = 2);

// Films a fight: across the pair, the player's fighter on the left, lower and nearer on the ground, from near when a blow
// is worth it. Whoever drags takes it into his own hands for this fight.
class AutoArenaCameraControl : public Component {
public:
    Ref<FightSimulationEngine> simulation;
    Ref<FightAnimationController> fightController;

    // What it films next. Each begins with a cut. In the last three only the fighters are seen, before what a screen has
    // put behind them; Aside leaves the middle to what is written there.
    enum class Scene : std::uint8_t { Travel, Intro, Round, Pause, Fall, Winner, Versus, Aside, Result };
    static constexpr float TravelSeconds = 5.5F;
    // Whom it films, where that is one of them.
    void Show(Scene next, bool player = false);
    // While other screens lie over the arena, they show nobody whom it presents.
    void SetCovered(bool covered);
    // From where it sees the whole place between the rounds; high above the fence where nobody says so.
    void OverlookFrom(Vector3 place);

    const Camera& View() const { return *camera; }

    void NewMovePlayed(const FightMove& move);
    void TriggerCrit();

    ArenaCameraControlMode Mode() const { return mode; }
    // As the player wants it in this fight and the next ones.
    void SetCameraMode(ArenaCameraControlMode next);
    // Nobody takes it into his hands this time.
    void Lock() { mode = ArenaCameraControlMode::Locked; }
    // Takes it into the player's hands until this fight is over.
    void Hold();
    // As Hold, and round the pair or up and down, in units of the user interface.
    void Turn(Vector2 units);
    // Only in his hands: in steps of the wheel, and to the left.
    void Zoom(float steps);
    void Twist(float degrees);

    void Started() override;
    void LateFrame() override;

    DESCRIBED(AutoArenaCameraControl)

private:
    // Seen from the pair: the angle to the line that looks across it, how far, how high, and on what height it looks.
    struct Shot {
        float angle = 0, distance = 3, height = 1.5F, aim = 1.05F;
    };
    Shot Choose() const;
    Shot ChooseInRound(float apart, float top) const;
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

    Shot overview{.angle = 8, .distance = 5.2F, .height = 3.9F, .aim = 0.5F};

    Ref<Camera> camera;
    RandomGenerator random{7};
    Scene scene = Scene::Intro;
    float inScene = 0;
    bool isCovered = false;
    bool isPlayers = false; // the one whom it films
    Shot now;
    Vector3 middle;
    float yaw = 0;
    float angle = 0;  // of the usual shot
    float drift = 3;  // degrees a second, for it never stands still
    float side = 0;   // 180 where the usual one would show only a back
    float hidden = 0; // seconds for which that has been so
    float sinceCut = 0;
    float sinceClose = 99;
    float close = 0; // seconds for which a blow is still seen from near
    float closeFrom = 0;
    float shake = 0;
    ArenaCameraControlMode mode = ArenaCameraControlMode::Automatic;
    Shot hand{.angle = 0, .distance = 3.4F, .height = 1.5F}; // where the player holds it
    float stageTop = 0;                                      // the height up to which the staged ones are seen
    float time = 0;
    bool fresh = true;
};

}
