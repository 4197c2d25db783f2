#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// The types of items. Each type has its own range of ids.
ENUMERATION(ItemType, std::uint8_t, Currency = 1, Regenerating = 2, Stash = 3, Members = 4, Inventory = 5);

}
