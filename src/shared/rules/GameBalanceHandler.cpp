/*
 * Adds a base value and two exponential terms, one for condition and one for level, to get a
 * fighter's health.
 */
#include "shared/rules/GameBalanceHandler.h"

#include "base/core/Numbers.h"
#include "shared/rules/ConfigHelper.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

std::int32_t GameBalanceHandler::GetFighterMaxHealth(std::int32_t level, std::int32_t condition) {
    constexpr double most = 1'073'741'823;
    // Subtracting 1 makes the term 0 at condition 0; the level term works alike, so only the base
    // health remains when both are 0.
    const double fromCondition = ConfigHelper::Get(ConfigTypes::strength_per_hp) * (std::exp(0.0005 * condition) - 1);
    const double fromLevel =
        ConfigHelper::Get(ConfigTypes::hp_growth_by_level_coefficient) * (std::exp(0.04 * level) - 1);
    const double health = fromCondition + fromLevel + ConfigHelper::Get(ConfigTypes::fighters_health);
    // The limit must apply before the conversion, since the exponentials can outgrow the integer
    // range.
    return Numbers::ToInt32(std::min(std::floor(health), most));
}

}
