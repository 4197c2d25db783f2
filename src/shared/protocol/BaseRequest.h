#pragma once

#include "base/core/Describe.h"

#include <cstdint>

namespace tolvex {

// The common members of all game requests. Dates in messages are whole seconds (CustomDate) unless stated otherwise.
struct BaseRequest {
    std::int32_t RealOperationCode = 0; // an ExtendedOperationCode, set when the request is sent

    DESCRIBED(BaseRequest)
};

}
