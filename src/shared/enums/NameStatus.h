#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// Whether a name that a player typed may be used.
ENUMERATION(NameStatus, std::int32_t, Valid = 0, Cursewords = 1, TooShort = 2, Empty = 3, Duplicate = 4);

}
