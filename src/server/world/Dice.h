#pragma once

#include "base/core/RandomGenerator.h"

#include <initializer_list>

namespace tolvex::server {

// Draws that are always the same for the same thing, told by some numbers: {seed of a manager, number of his fighter}.
// What is drawn for one thing leaves all others as they are.
RandomGenerator DiceOf(std::initializer_list<std::int64_t> thing);

}
