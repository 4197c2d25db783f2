#pragma once

#include "client/fighters/FighterInfo.h"

#include <optional>

namespace tolvex {

// Current stamina, from an earlier value and its time. Without a table row for the level, it doesn't grow.
double StaminaNow(std::uint8_t level, double last, DateTime since);
// Stamina gained per minute, including all bonuses.
double StaminaPerMinute(std::uint8_t level);
// When stamina will be full. Nothing if it is already full or doesn't grow.
std::optional<DateTime> RestedAt(const FighterInfo& fighter);

}
