#pragma once

#include <cstdint>

namespace tolvex {

namespace GameBalanceHandler {

std::int32_t GetFighterMaxHealth(std::int32_t level, std::int32_t condition);
// As a fraction, for each level.
constexpr float GetFighterLevelUpDamageIncrease() {
    return 0.05F;
}

}

}
