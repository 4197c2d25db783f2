#pragma once

#include "base/engine/animation/Animator.h"
#include "client/fighters/FighterInfo.h"
#include "client/gym/ItemsTrainingData.h"

#include <optional>

namespace tolvex {

// Two who train together on mats or in a ring: the fighter on the side of the red point, a guest on that of the blue one.
class GymItemTrainingFight : public Component {
public:
    void PutOnTraining(const FighterInfo& fighter, std::uint8_t trainingType);
    // From 0 to 1, over all that they do in this training. They stay with it instead of changing by themselves.
    void SetVariationValue(float value);
    Animator* Attacker() const { return attacker.Get(); }

    DESCRIBED(GymItemTrainingFight)

private:
    Animator* Make(const AppearanceData& look, Vector3 place, Vector3 partner);
    void BeginSequence();
    void NextPair();
    void Show(const std::string& first, const std::string& second);

    const std::vector<FightAnimationSequence>* sequences = nullptr;
    std::optional<std::size_t> chosen; // by hand
    std::size_t current = 0;
    std::size_t next = 0;  // of its pairs
    bool isTurned = false; // the guest has begun it
    Ref<Animator> attacker;
    Ref<Animator> defender;
};

}
