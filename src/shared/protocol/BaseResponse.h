#pragma once

#include "base/core/Describe.h"

#include <cstdint>

namespace tolvex {

// What every answer to the game carries.
struct BaseResponse {
    std::int32_t RealOperationCode = 0; // the ExtendedOperationCode of the request

    DESCRIBED(BaseResponse)
};

}
