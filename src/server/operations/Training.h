#pragma once

#include "shared/messages/Training.h"

#include <vector>

namespace tolvex::server {

// Who trains at the moment.
struct TrainingState {
    std::vector<TrainingDTO> Trainings;
    DESCRIBED(TrainingState)
};

}
