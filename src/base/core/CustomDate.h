#pragma once

#include "base/core/DateTime.h"

#include <cstdint>
#include <optional>

namespace tolvex {

// The server's time as far as this device knows it, and conversions to the seconds since 2000 that records use.
namespace CustomDate {

inline constexpr DateTime StartDateTime{630'822'816'000'000'000, DateTimeKind::Utc};

// The last known server time plus the time passed on the device; before the first one, the device's time.
DateTime ServerNow();
// Sets a newer server time; the clock never goes back. Ignores times that records can't hold.
void UpdateServerTime(DateTime serverTimestamp);

std::int32_t ToCustomDate(DateTime date);
DateTime ToDateTime(std::int32_t customDate);

}

namespace CustomDateExtensions {

inline std::int32_t ToCustomDate(DateTime date) {
    return CustomDate::ToCustomDate(date);
}
inline std::optional<std::int32_t> ToCustomDate(const std::optional<DateTime>& date) {
    return date ? std::optional(CustomDate::ToCustomDate(*date)) : std::nullopt;
}

}

namespace TimeSpanExtensions {

// Whole seconds, rounded toward zero.
std::int32_t TotalSecondsInt(TimeSpan timeSpan);
std::int64_t TotalSecondsLong(TimeSpan timeSpan);

}

}
