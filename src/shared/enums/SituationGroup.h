/*
 * Groups the situations of a fight; the numbers start at 1.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(SituationGroup, std::int32_t, Standing = 1, Ground = 2, Clinch = 3);

}
