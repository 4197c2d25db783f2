#pragma once

#include "base/core/OrderedMap.h"

#include <cstdint>
#include <string>

namespace tolvex {

// When other players last wrote in each private channel, in server seconds. Arrives with the red dot data.
const OrderedMap<std::string, std::int32_t>& NewestPrivateMessages();

}
