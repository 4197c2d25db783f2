#pragma once

#include "base/core/DateTime.h"

#include <string_view>

namespace tolvex {

// Durations as designers write them.
class TimeSpanHelper {
public:
    // "1.12:00:00" and "00:30" are read as a clock and throw when they are none. Any other text is compact: "1d12h",
    // "90m", "-2d". Of each unit the first one counts, with at most the three digits before it.
    static TimeSpan Parse(std::string_view text);

    // Whether a text says one duration and nothing else, so that nothing of it would be passed over.
    static bool IsExact(std::string_view text);
};

}
