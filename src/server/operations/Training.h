#pragma once

#include "shared/messages/FighterProgress.h"
#include "shared/messages/Training.h"

#include <vector>

namespace tolvex::server {

// Who trains at the moment, and how far the player's fighters have come in each skill.
struct TrainingState {
    std::vector<TrainingDTO> Trainings;
    std::vector<FighterSkillFullDTO> Skills;
    DESCRIBED(TrainingState)
};

}
