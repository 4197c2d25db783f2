#pragma once

#include "client/training/TrainingEquipment.h"
#include "client/training/TrainingSkill.h"
#include "client/training/TrainingTrainer.h"

#include <optional>
#include <string>

namespace tolvex {

// An action that the player can take at once.
struct TrainingOffer {
    std::string text;
    std::optional<ItemIdCount> price;
    Delegate<> accept;
};

// Why a machine or a trainer can't help with a skill, and how the player can solve it: buy, hire, place, upgrade, or
// end the training that blocks it.
namespace TrainingOffers {

// Empty when there is no problem.
std::string ProblemOf(const TrainingEquipment& equipment, const TrainingSkill& skill);
std::string ProblemOf(const TrainingTrainer& trainer, const TrainingSkill& skill);

// `done` runs after the player's state has changed, and never if the player cancels. `upgraded` receives the id of the
// upgraded machine.
std::optional<TrainingOffer> For(const TrainingEquipment& equipment, const TrainingSkill& skill, const Delegate<>& done,
                                 const Delegate<std::int16_t>& upgraded);
std::optional<TrainingOffer> For(const TrainingTrainer& trainer, const TrainingSkill& skill, const Delegate<>& done);

// Shows the upgrade of an item. If a fighter trains on it, the player must first pay for the end of the training, but
// only if the gym allows the upgrade and the money is enough for both.
void OfferUpgrade(const GymItemPointer& item, const Delegate<>& closed);

}

}
