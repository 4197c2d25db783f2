#pragma once

#include "base/engine/animation/Animator.h"
#include "client/fighters/FighterInfo.h"
#include "client/gym/ItemsTrainingData.h"

namespace tolvex {

// A fighter who trains at a machine by himself. What he moves there goes along. He works hard for a while, then takes a
// short break.
class GymWorkout : public Component {
public:
    void Begin(const FighterInfo& fighter, const GymItemAnimationData& data, std::uint8_t trainingType);
    // From 0 to 1, over all that he does here. He stays with it instead of changing by himself.
    void SetVariationValue(float value);
    Animator* Trainee() const { return trainee.Get(); }

    DESCRIBED(GymWorkout)

private:
    void StandAtPoint(const std::string& name);
    void Show(std::size_t variation, float begin = 0);
    void ChangeVariation();

    std::vector<std::string> variations; // the training itself, and what he does between
    std::size_t current = 0;
    Ref<Animator> trainee;
    Ref<SceneObject> held;
    bool isWoman = false;
};

}
