#pragma once

#include "base/core/RandomGenerator.h"

#include <initializer_list>

namespace tolvex::server {

// A random generator that always gives the same values for the same numbers, for example {manager's seed, fighter's
// number}. Values for different things don't influence each other.
RandomGenerator DiceOf(std::initializer_list<std::int64_t> thing);

}
