/*
 * Rarities of the V2 talents, rising from 1 to 4.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(TalentV2Type, std::int32_t, Common = 1, Rare = 2, Epic = 3, Legendary = 4);

}
