/*
 * Names the ad perk rewards in one byte; zero is a real reward, not an unset state.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(AdPerkRewardType, std::uint8_t, StaminaGeneration = 0, PrestigeGeneration = 1, GymCashGeneration = 2);

}
