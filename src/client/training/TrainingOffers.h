#pragma once

#include "client/training/TrainingEquipment.h"
#include "client/training/TrainingSkill.h"
#include "client/training/TrainingTrainer.h"

#include <optional>
#include <string>

namespace tolvex {

// Something that the player can do at once.
struct TrainingOffer {
    std::string text;
    std::optional<ItemIdCount> price;
    Delegate<> accept;
};

// What keeps a machine or a trainer from helping with a skill, and how the player gets past it: he buys, hires, puts up,
// upgrades, or ends the training that is in the way.
namespace TrainingOffers {

// Empty when nothing does.
std::string ProblemOf(const TrainingEquipment& equipment, const TrainingSkill& skill);
std::string ProblemOf(const TrainingTrainer& trainer, const TrainingSkill& skill);

// `done` runs once the player's state has changed, and never when he thinks better of it. `upgraded` hears which machine
// this one has become.
std::optional<TrainingOffer> For(const TrainingEquipment& equipment, const TrainingSkill& skill, const Delegate<>& done,
                                 const Delegate<std::int16_t>& upgraded);
std::optional<TrainingOffer> For(const TrainingTrainer& trainer, const TrainingSkill& skill, const Delegate<>& done);

}

}
