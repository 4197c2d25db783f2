/*
 * Estimates the server's time from the last one received and converts times to seconds since
 * StartDateTime. ServerClock pairs that server time with the device time of its arrival;
 * UpdateServerTime sets both together, and ServerNow adds the device time passed since.
 */
#include "base/core/CustomDate.h"

#include "base/core/Numbers.h"
#include "base/core/Process.h"

#include <limits>

namespace tolvex {

namespace {

struct ServerClock {
    DateTime serverTimestamp;
    DateTime serverTimestampFetched;
};

}

DateTime CustomDate::ServerNow() {
    const auto* clock = Process::TryGet<ServerClock>();
    const DateTime now = DateTime::UtcNow();
    if (!clock || clock->serverTimestamp == DateTime() || clock->serverTimestampFetched == DateTime()) return now;
    return clock->serverTimestamp + (now - clock->serverTimestampFetched);
}

void CustomDate::UpdateServerTime(DateTime serverTimestamp) {
    auto& clock = Process::Get<ServerClock>();
    // The largest 32-bit number of seconds after 2000 ends in January 2068.
    const DateTime latest = ToDateTime(std::numeric_limits<std::int32_t>::max());
    if (serverTimestamp <= clock.serverTimestamp || serverTimestamp > latest) return;
    clock.serverTimestamp = {serverTimestamp.Ticks, DateTimeKind::Utc};
    clock.serverTimestampFetched = DateTime::UtcNow();
}

std::int32_t CustomDate::ToCustomDate(DateTime date) {
    return TimeSpanExtensions::TotalSecondsInt(date - StartDateTime);
}

DateTime CustomDate::ToDateTime(std::int32_t customDate) {
    return StartDateTime + TimeSpan{customDate * TimeSpan::TicksPerSecond};
}

std::int32_t TimeSpanExtensions::TotalSecondsInt(TimeSpan timeSpan) {
    // Goes through 64 bits first, because a long span has more seconds than 32 bits hold.
    return Numbers::Saturate<std::int32_t>(TotalSecondsLong(timeSpan));
}

std::int64_t TimeSpanExtensions::TotalSecondsLong(TimeSpan timeSpan) {
    return timeSpan.Ticks / TimeSpan::TicksPerSecond;
}

}
