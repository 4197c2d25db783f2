#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// Bit flags and their combinations.
ENUMERATION(FriendStatusType, std::int32_t, Request = 2, From = 4, To = 8, Accepted = 16, Declined = 32,
            RequestFrom = 6, RequestTo = 10);

}
