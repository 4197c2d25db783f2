#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// How a bonus applies. Multiply and Division take percentages.
ENUMERATION(ModifierType, std::int32_t, Multiply = 0, Division = 1, Addition = 2, Subtraction = 3);

}
