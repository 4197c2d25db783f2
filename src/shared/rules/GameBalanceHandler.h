/*
 * Computes a fighter's maximum health and gives the damage gained per level.
 */
#pragma once

#include <cstdint>

namespace tolvex {

namespace GameBalanceHandler {

std::int32_t GetFighterMaxHealth(std::int32_t level, std::int32_t condition);
// A fraction per level.
constexpr float GetFighterLevelUpDamageIncrease() {
    return 0.05F;
}

}

}
