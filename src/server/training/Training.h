#pragma once

#include "server/foundation/Player.h"
#include "server/tables/Fighter.h"
#include "shared/messages/Training.h"

#include <vector>

namespace tolvex::server {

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
