/*
 * Builds each longer span from the one before: an hour is 3600, a day 86400.
 */
#pragma once

#include <cstdint>

namespace tolvex {

// In seconds.
inline constexpr std::int32_t minute = 60;
inline constexpr std::int32_t hour = 60 * minute;
inline constexpr std::int32_t day = 24 * hour;

}
