/*
 * Ranks disciplines from 1 to 3, with Epic directly after Common; zero is no rarity.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(DisciplineRarity, std::int32_t, Common = 1, Epic = 2, Legendary = 3);

}
