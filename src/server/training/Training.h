#pragma once

#include "server/foundation/Player.h"
#include "server/tables/Fighter.h"
#include "shared/messages/Training.h"

#include <vector>

namespace tolvex::server {

// A fighter has gained skill points, and now has `Reached`. To count them, add an `Adds<SkillTrained>`.
struct SkillTrained {
    std::uint8_t Skill = 0;
    std::int32_t Gained = 0;
    std::int32_t Reached = 0;
};

// The running trainings.
struct TrainingState {
    std::vector<TrainingDTO> Trainings;
    DESCRIBED(TrainingState)
};

// True if the current training would lift the fighter to a new level, which isn't allowed during a fight club or
// tournament.
bool OutgrowsLevel(Player& player, const Fighter& fighter);
// Ends all trainings on this gym item. Finished ones still count, others are lost.
void CancelTrainingsAt(Player& player, std::int64_t gymItemId);
// Completes all trainings at once.
void DeliverTrainings(Player& player);

}
