#pragma once

#include "base/core/Describe.h"

#include <cstdint>

namespace tolvex {

// The common members of all responses.
struct BaseResponse {
    std::int32_t RealOperationCode = 0; // the ExtendedOperationCode of the request

    DESCRIBED(BaseResponse)
};

}
