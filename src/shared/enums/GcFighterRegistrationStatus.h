#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// A fighter's registration for the grand championship.
ENUMERATION(GcFighterRegistrationStatus, std::int32_t, NeverRegistered = 0, NotRegistered = 1, PreviouslyRegistered = 2,
            Registered = 3);

}
