#pragma once

#include "base/core/DateTime.h"

#include <cstdint>
#include <optional>

namespace tolvex {

// The server's clock as far as this device knows it, and the whole seconds since 2000 that records carry times in.
namespace CustomDate {

inline constexpr DateTime StartDateTime{630'822'816'000'000'000, DateTimeKind::Utc};

// The last server time that arrived, moved on by the device's clock; before the first one, the device's time.
DateTime ServerNow();
// Takes a newer server time; the clock never steps back.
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

// Whole seconds; the fraction is cut off toward zero.
std::int32_t TotalSecondsInt(TimeSpan timeSpan);
std::int64_t TotalSecondsLong(TimeSpan timeSpan);

}

}
