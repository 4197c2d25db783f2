/*
 * Numbers inventory items from 1, so a zeroed value isn't Stamina.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(InventoryItemType, std::int32_t, Stamina = 1);

}
