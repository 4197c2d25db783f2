#pragma once

#include "base/engine/animation/Animator.h"
#include "client/fighters/FighterInfo.h"
#include "client/gym/ItemsTrainingData.h"

#include <optional>

namespace tolvex {

// Two fighters training on mats or in a ring: the fighter starts at the red point, a guest at the blue one.
class GymItemTrainingFight : public Component {
public:
    void PutOnTraining(const FighterInfo& fighter, std::uint8_t trainingType);
    // Selects a sequence, from 0 to 1 across all of this training. Stops automatic changes.
    void SetVariationValue(float value);
    Animator* Attacker() const { return attacker.Get(); }

    DESCRIBED(GymItemTrainingFight)

private:
    Animator* Make(const AppearanceData& look, Vector3 place, Vector3 partner);
    void BeginSequence();
    void NextPair();
    void Show(const std::string& first, const std::string& second);

    const std::vector<FightAnimationSequence>* sequences = nullptr;
    std::optional<std::size_t> chosen; // manually
    std::size_t current = 0;
    std::size_t next = 0;  // index of the sequence's next pair
    bool isTurned = false; // the guest is the attacker
    Ref<Animator> attacker;
    Ref<Animator> defender;
};

}
