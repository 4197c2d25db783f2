#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// Gym trainers improve base stats, fight coaches improve fight skills.
ENUMERATION(TrainerType, std::int32_t, GymTrainer = 0, FightCoach = 1);

}
