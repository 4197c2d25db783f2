/*
 * Numbers item categories from 1; Misc has a value of its own, and zero matches none.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(ItemCategory, std::int32_t, GymEquipment = 1, FightEquipment = 2, Rings = 3, Misc = 4);

}
