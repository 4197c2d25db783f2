#pragma once

#include "base/core/Describe.h"

#include <cstdint>

namespace tolvex {

// What every request of the game carries. Dates in messages are whole seconds (CustomDate) unless they say otherwise.
struct BaseRequest {
    std::int32_t RealOperationCode = 0; // an ExtendedOperationCode, which the send road fills in

    DESCRIBED(BaseRequest)
};

}
