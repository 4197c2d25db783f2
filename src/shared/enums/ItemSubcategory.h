/*
 * Divides items into subcategories; None is 4, while zero means Entertainment.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(ItemSubcategory, std::int32_t, Entertainment = 0, Gear = 1, Lounge = 2, Plant = 3, None = 4);

}
