#pragma once

#include "base/core/Describe.h"
#include "base/core/OrderedMap.h"

#include <optional>
#include <string>
#include <vector>

namespace tolvex {

// How fighters train at an item, by training type.
struct GymItemAnimationData {
    OrderedMap<std::uint8_t, std::vector<std::string>> TrainingTypeVariations; // states of fighter and machine
    OrderedMap<std::uint8_t, std::string> Points;                              // of the item, where he is
    bool IsFightType = false;                                                  // two train together
    bool IsDisabled = false;

    DESCRIBED(GymItemAnimationData)
};

// States of two who train together, at the same time.
struct FightAnimationPair {
    std::string AttackerAnimationName;
    std::string DefenderAnimationName;

    DESCRIBED(FightAnimationPair)
};

// What they do one after the other, from standing to standing.
struct FightAnimationSequence {
    std::vector<FightAnimationPair> FightAnimationPairs;

    DESCRIBED(FightAnimationSequence)
};

// The list of all items at which fighters can be seen to train. It ships with the game.
class GymItemsTrainingAnimationData {
public:
    OrderedMap<std::int16_t, GymItemAnimationData> ItemsTrainingData;
    OrderedMap<std::uint8_t, std::vector<FightAnimationSequence>> FightTrainingTypesVariations; // by training type

    // Null when nobody is seen to train there.
    static const GymItemAnimationData* Of(std::int16_t itemId);
    // What two may do in a training.
    static const std::vector<FightAnimationSequence>& SparringFor(std::uint8_t trainingType);

    DESCRIBED(GymItemsTrainingAnimationData)
};

}
