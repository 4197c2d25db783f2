#pragma once

#include "base/engine/animation/Animator.h"
#include "client/fighters/FighterInfo.h"
#include "client/gym/ItemsTrainingData.h"

namespace tolvex {

// A fighter who trains alone at a machine, which moves with them. Long phases of training alternate with short breaks.
class GymWorkout : public Component {
public:
    void Begin(const FighterInfo& fighter, const GymItemAnimationData& data, std::uint8_t trainingType);
    // Selects an animation, from 0 to 1 across all variations. Stops automatic changes.
    void SetVariationValue(float value);
    Animator* Trainee() const { return trainee.Get(); }

    DESCRIBED(GymWorkout)

private:
    void StandAtPoint(const std::string& name);
    void Show(std::size_t variation, float begin = 0);
    void ChangeVariation();

    std::vector<std::string> variations; // the training itself and the breaks
    std::size_t current = 0;
    Ref<Animator> trainee;
    Ref<SceneObject> held;
    bool isWoman = false;
};

}
