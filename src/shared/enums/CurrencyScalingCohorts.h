#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// The plans for scaling currency amounts.
ENUMERATION(CurrencyScalingCohorts, std::int32_t, Default = 0, A = 1, B = 2, C = 3, D = 4);

}
