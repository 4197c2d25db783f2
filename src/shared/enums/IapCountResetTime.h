/*
 * Says when a purchase count resets; zero is Instant, while Never is 1.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(IapCountResetTime, std::int32_t, Instant = 0, Never = 1, End = 2, Daily = 3, Weekly = 4, Monthly = 5,
            Event = 6);

}
