#pragma once

#include "base/core/OrderedMap.h"

#include <cstdint>
#include <string>

namespace tolvex {

// When others last wrote to the player in each private channel, in the server's seconds; it comes with the red dots.
const OrderedMap<std::string, std::int32_t>& NewestPrivateMessages();

}
