#pragma once

#include "client/fighters/FighterInfo.h"

#include <optional>

namespace tolvex {

// What a fighter of this level has now who had so much then; without a row it does not grow.
double StaminaNow(std::uint8_t level, double last, DateTime since);
// What he gains in a minute, with everything that speeds it up.
double StaminaPerMinute(std::uint8_t level);
// Nothing when he has all that he can have, or will never get there.
std::optional<DateTime> RestedAt(const FighterInfo& fighter);

}
