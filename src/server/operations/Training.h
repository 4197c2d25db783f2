#pragma once

#include "server/Player.h"
#include "server/tables/Fighter.h"
#include "shared/messages/Training.h"

#include <vector>

namespace tolvex::server {

// A fighter has learned so much of a skill, and has this much of it now; `Adds<SkillTrained>` tells who counts it.
struct SkillTrained {
    std::uint8_t Skill = 0;
    std::int32_t Gained = 0;
    std::int32_t Reached = 0;
};

// Who trains at the moment.
struct TrainingState {
    std::vector<TrainingDTO> Trainings;
    DESCRIBED(TrainingState)
};

// What he trains takes him to a new level, which has no place in a club or a tournament.
bool OutgrowsLevel(Player& player, const Fighter& fighter);
// Nobody trains on this item of the gym any longer. Who is done has learned it, all others lose what they have begun.
void CancelTrainingsAt(Player& player, std::int64_t gymItemId);
// Everybody has learned at once what he trains.
void DeliverTrainings(Player& player);

}
