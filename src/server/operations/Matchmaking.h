#pragma once

#include "base/core/Describe.h"

#include <cstdint>

namespace tolvex::server {

struct MatchmakingState {
    std::int64_t LastOpponent = 0; // the last opponent found
    DESCRIBED(MatchmakingState)
};

}
