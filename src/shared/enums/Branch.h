#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// The server environments.
ENUMERATION(Branch, std::int32_t, Dev = 0, Stage = 1, Beta = 2, Live = 3, Unknown = 4, LocalHost = 5, Test = 6);

}
