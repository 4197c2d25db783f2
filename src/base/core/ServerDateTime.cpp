/*
 * Converts between server times and file times by shifting the starting point of the tick count,
 * and tells listeners about a synchronised clock. The event is kept in the process state, so using
 * it needs a Process.
 */
#include "base/core/ServerDateTime.h"

#include "base/core/Errors.h"
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/core/ValueText.h"

namespace tolvex {

namespace {

constexpr std::int64_t FileTimeStartTicks = 504'911'232'000'000'000; // 1601-01-01

struct TimeSynchronised {
    Event<DateTime> event;
};

}

ServerDateTime ServerDateTime::UtcBeginOfNextDay() {
    return ServerDateTime(CustomDate::ServerNow().Date() + TimeSpan{TimeSpan::TicksPerDay});
}

ServerDateTime ServerDateTime::FromFileTimeUtc(std::string_view fileTimeUtc) {
    const auto fileTime = ReadText<std::int64_t>(fileTimeUtc);
    // Only text that can't be read as a number falls back to the present; a number out of range
    // throws.
    if (!fileTime) return Now();
    // Subtracting from the maximum, instead of adding to the input, keeps the check itself from
    // overflowing.
    if (*fileTime < 0 || *fileTime > tolvex::DateTime::MaxTicks - FileTimeStartTicks)
        throw OutOfRangeError("fileTimeUtc", "The file time is not valid.");
    return ServerDateTime(tolvex::DateTime{FileTimeStartTicks + *fileTime, DateTimeKind::Utc});
}

std::string ServerDateTime::ToFileTimeUtc(tolvex::DateTime dateTime) {
    const std::int64_t ticks = dateTime.ToUtc().Ticks;
    if (ticks < FileTimeStartTicks) throw OutOfRangeError("dateTime", "File times begin with the year 1601.");
    return std::to_string(ticks - FileTimeStartTicks);
}

Event<DateTime>& ServerDateTime::OnDateTimeSynced() {
    return Process::Get<TimeSynchronised>().event;
}

void ServerDateTime::DateTimeSynced() {
    Log::i("Current Server time: " + CustomDate::ServerNow().ToText());
    OnDateTimeSynced()(CustomDate::ServerNow());
}

}
