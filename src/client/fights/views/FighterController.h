#pragma once

#include "base/engine/animation/Animator.h"
#include "base/engine/physics/Ragdoll.h"
#include "client/appearance/FighterLook.h"

namespace tolvex {

// One of the two in the arena. Both stand on the same line and look at each other.
class FighterController : public Component {
public:
    // Into a state whose clip lasts so long, so that it fills the time. It begins `late` seconds after its beginning.
    struct Run {
        std::string state;
        float clipLength = 0;
        float seconds = 0;
        float late = 0;
        float fade = 0;
    };
    void CrossFade(const Run& run);
    // Stands ready.
    void Reset();
    // He is somewhere else at once, and takes his feet with him.
    void Displace() { feetKnown = false; }

    const FighterLook& Look() const { return *look; }
    // In the world.
    Vector3 Hips() const { return pelvis->Position(); }
    Vector3 Chest() const { return chest->Position(); }
    Vector3 Head() const { return head->Position(); }
    // Where his chest points, however he leans.
    Vector3 Ahead() const;
    // Seen from his own ground.
    bool Stands() const;
    // Who is knocked out goes down as the blow has it, and lies as his weight wants.
    bool isOut = false;

    void Created() override;
    void LateFrame() override;

    DESCRIBED(FighterController)

private:
    // A foot that stays where it stands while the pair moves over the ground, and steps after it.
    struct Foot {
        Ref<SceneObject> thigh, shin, ankle, toes;
        Vector3 at;    // of the toes, a frame ago
        float yaw = 0; // of the body then
        Vector3 off;   // from where the motion has it
        float turned = 0;
        float step = -1; // how far it is in a step, 0 to 1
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
