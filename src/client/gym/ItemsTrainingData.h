#pragma once

#include "base/core/Describe.h"
#include "base/core/OrderedMap.h"

#include <optional>
#include <string>
#include <vector>

namespace tolvex {

// Training animations at an item, by training type.
struct GymItemAnimationData {
    OrderedMap<std::uint8_t, std::vector<std::string>> TrainingTypeVariations; // animator states of fighter and machine
    // The names of the item's points where the fighter stands.
    OrderedMap<std::uint8_t, std::string> Points;
    bool IsFightType = false; // two fighters train together
    bool IsDisabled = false;

    DESCRIBED(GymItemAnimationData)
};

// Simultaneous animator states of two training fighters.
struct FightAnimationPair {
    std::string AttackerAnimationName;
    std::string DefenderAnimationName;

    DESCRIBED(FightAnimationPair)
};

// Animations in sequence; starts and ends with both standing.
struct FightAnimationSequence {
    std::vector<FightAnimationPair> FightAnimationPairs;

    DESCRIBED(FightAnimationSequence)
};

// All items with training animations. Shipped with the game.
class GymItemsTrainingAnimationData {
public:
    OrderedMap<std::int16_t, GymItemAnimationData> ItemsTrainingData;
    OrderedMap<std::uint8_t, std::vector<FightAnimationSequence>> FightTrainingTypesVariations; // by training type

    // Null if the item has no training animations.
    static const GymItemAnimationData* Of(std::int16_t itemId);
    // Possible sequences of two fighters for this training type.
    static const std::vector<FightAnimationSequence>& SparringFor(std::uint8_t trainingType);

    DESCRIBED(GymItemsTrainingAnimationData)
};

}
