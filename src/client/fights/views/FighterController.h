#pragma once

#include "base/engine/animation/Animator.h"
#include "base/engine/physics/Ragdoll.h"
#include "client/appearance/FighterLook.h"

namespace tolvex {

// One of the two fighters in the arena. Both stand on the same line and face each other.
class FighterController : public Component {
public:
    // Plays a state whose clip is scaled to `seconds`. Playback starts `late` seconds into the clip.
    struct Run {
        std::string state;
        float clipLength = 0;
        float seconds = 0;
        float late = 0;
        float fade = 0;
    };
    void CrossFade(const Run& run);
    // Returns to the ready stance.
    void Reset();
    // Call after a jump to another position, so that the feet move along.
    void Displace() { feetKnown = false; }

    const FighterLook& Look() const { return *look; }
    // In world coordinates.
    Vector3 Hips() const { return pelvis->Position(); }
    Vector3 Chest() const { return chest->Position(); }
    Vector3 Head() const { return head->Position(); }
    // The direction of the chest, independent of how the fighter leans.
    Vector3 Ahead() const;
    // Measured from the fighter's own ground.
    bool Stands() const;
    // A knocked out fighter falls with the animation first, and then by physics.
    bool isOut = false;

    void Created() override;
    void LateFrame() override;

    DESCRIBED(FighterController)

private:
    // A foot that stays in place while the pair moves, and then steps after it.
    struct Foot {
        Ref<SceneObject> thigh, shin, ankle, toes;
        Vector3 at;    // position of the toes in the last frame
        float yaw = 0; // direction of the body in the last frame
        Vector3 off;   // offset from the animated position
        float turned = 0;
        float step = -1; // progress of a step, 0 to 1
        Vector3 offBefore;
        float turnedBefore = 0;
    };
    void Follow(Foot& foot, const Foot& other, float seconds);
    static void Bring(const Foot& foot, Vector3 ankle, float turned);
    float Yaw() const;

    Ref<Animator> anim;
    Ref<FighterLook> look;
    Ref<SceneObject> pelvis, chest, head;
    Ref<Ragdoll> ragdoll;
    bool isFalling = false;
    std::array<Foot, 2> feet;
    bool feetKnown = false;
};

}
