#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// The keys of the table FighterAbilities, which doesn't say what an ability does.
ENUMERATION(MentalAbility, std::int32_t, Focus = 1, Resilience = 2, Aggression = 3, Composure = 4, Instinct = 5,
            Willpower = 6);

}
