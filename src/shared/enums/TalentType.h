#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// The rarity class of a talent.
ENUMERATION(TalentType, std::int32_t, common = 1, rare = 2, epic = 3, legendary = 4, common_passive = 5);

}
