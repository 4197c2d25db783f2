#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// The kinds of items that share one range of ids.
ENUMERATION(ItemType, std::uint8_t, Currency = 1, Regenerating = 2, Stash = 3, Members = 4, Inventory = 5);

}
