#pragma once

#include "base/engine/animation/Animator.h"
#include "client/fighters/FighterInfo.h"

namespace tolvex {

// Two who train together on mats or in a ring: the fighter at the red point, a guest at the blue one.
class GymSparring : public Component {
public:
    static constexpr double VariationLasts = 1.5;

    void Begin(const FighterInfo& fighter, std::uint8_t trainingType);
    // From 0 to 1. They stay with it instead of changing by themselves.
    void SetVariationValue(float value);
    Animator* Attacker() const { return attacker.Get(); }

    DESCRIBED(GymSparring)

private:
    Animator* Make(const FighterInfo& fighter, const char* point, std::uint8_t trainingType);
    void ChangeVariation();
    void Show(float variation);

    Ref<Animator> attacker;
    Ref<Animator> defender;
};

}
