#pragma once

#include "base/engine/animation/Animator.h"

namespace tolvex {

// A bird that watches from several places. It stays for a while, and leaves at once when tapped.
class BirdBehaviour : public Component {
public:
    std::vector<Ref<SceneObject>> landingPlaces;
    float speed = 0.4F; // flights per second
    float minStayTime = 3;
    float maxStayTime = 12;

    void Tapped();
    bool IsFlying() const { return isFlying; }

    void Started() override;
    void Frame() override;

    DESCRIBED(BirdBehaviour)

private:
    std::int32_t Places() const { return static_cast<std::int32_t>(landingPlaces.size()); }
    void Fly(float seconds);
    void Leave();
    void Land();
    bool IsTapped() const;

    Ref<Animator> birdAnim;
    std::int32_t place = 0; // current or next place
    Vector3 flewFrom;
    float flightProgress = 0;
    float speedModifier = 1;
    float timeToStay = 0;
    bool isFlying = false;
};

}
