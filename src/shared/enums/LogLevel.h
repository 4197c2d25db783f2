/*
 * Orders log levels by rising severity. All equals Debug, and Info and Warn each have a longer
 * alias, so a value doesn't tell which name was used.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(LogLevel, std::int32_t, All = 0, Debug = 0, Info = 1, Information = 1, Warn = 2, Warning = 2, Error = 3,
            Crash = 4);

}
