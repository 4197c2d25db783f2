#pragma once

#include <cstdint>
#include <string>

namespace tolvex {

// Turns values of the game into what players read.
class Util {
public:
    // "1 d 6 h": up to `_length` parts, the largest first, without those that are 0.
    static std::string IntToTimeString(std::int32_t _seconds, std::int32_t _length = 1000, bool includeSeconds = true,
                                       bool includeMinutes = true, bool includeHours = true, bool includeDays = true,
                                       bool includeWeeks = true);
};

}
