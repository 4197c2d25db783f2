#pragma once

#include "base/core/Describe.h"

#include <cstdint>

namespace tolvex::server {

class Table;

// One time that a game event takes place.
struct EventInstance {
    std::int64_t Id = 0;
    std::int32_t EventId = 0; // the row of the event
    std::int32_t Number = 0;  // how often it has taken place before
    std::int32_t Starts = 0;  // in seconds since 2000
    std::int32_t Ends = 0;
    bool IsOver = false;

    DESCRIBED(EventInstance)
    static const Table& Rows();
};

}
