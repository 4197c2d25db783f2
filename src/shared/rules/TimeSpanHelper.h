#pragma once

#include "base/core/DateTime.h"

#include <string_view>

namespace tolvex {

// Parses durations from design tables.
class TimeSpanHelper {
public:
    // "1.12:00:00" and "00:30" use the clock format; invalid ones throw. Other texts use the compact format: "1d12h",
    // "90m", "-2d". Only the first value of each unit counts, with at most three digits.
    static TimeSpan Parse(std::string_view text);

    // Whether the text is exactly one duration, without any ignored parts.
    static bool IsExact(std::string_view text);
};

}
