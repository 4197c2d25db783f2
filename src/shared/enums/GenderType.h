/*
 * A gender choice in one byte, where zero means Mixed rather than unknown.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(GenderType, std::uint8_t, Mixed = 0, Male = 1, Female = 2);

}
