#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// Gym trainers work on a fighter's body, coaches on how he fights.
ENUMERATION(TrainerType, std::int32_t, GymTrainer = 0, FightCoach = 1);

}
