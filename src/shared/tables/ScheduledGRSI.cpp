/*
 * Derives the occurrences of a schedule from the time since its start, without storing any state.
 * PassedPeriods counts the whole periods, and the functions for the latest, next and previous
 * occurrence build on that count.
 */
#include "shared/tables/ScheduledGRSI.h"

#include <algorithm>

namespace tolvex {

// EndTime itself still counts as open, but the end of a single occurrence doesn't.
bool ScheduledGRSI::IsOngoing(DateTime now) const {
    if (IsDisabled || now < StartTime || now > EndTime) return false;
    return !IsRepeating || now < GetMostRecentInstanceEnd(now);
}

// Time after EndTime isn't counted, and the period check prevents a division by zero. Open for 2
// hours and hidden for 22, a schedule has 2 passed periods after 49 hours; the latest occurrence
// runs from hour 48 to 50.
std::int64_t ScheduledGRSI::PassedPeriods(DateTime now) const {
    const TimeSpan passed = std::min(now, EndTime) - StartTime;
    const std::int64_t period = Period().Ticks;
    return IsRepeating && period > 0 && passed.Ticks > 0 ? passed.Ticks / period : 0;
}

DateTime ScheduledGRSI::GetMostRecentInstance(DateTime now) const {
    return StartTime + TimeSpan{PassedPeriods(now) * Period().Ticks};
}

DateTime ScheduledGRSI::GetMostRecentInstanceEnd(DateTime now) const {
    return IsRepeating ? GetMostRecentInstance(now) + OpenDuration() : EndTime;
}

TimeSpan ScheduledGRSI::GetMostRecentInstanceTimeLeft(DateTime now) const {
    return std::max(GetMostRecentInstanceEnd(now) - now, TimeSpan{});
}

DateTime ScheduledGRSI::GetNextInstance(DateTime now) const {
    return now <= StartTime ? StartTime : GetMostRecentInstance(now) + Period();
}

DateTime ScheduledGRSI::GetPrevInstance(DateTime now) const {
    return now <= StartTime ? StartTime : GetMostRecentInstance(now) - Period();
}

TimeSpan ScheduledGRSI::GetTimeToNextInstance(DateTime now) const {
    return GetNextInstance(now) - now;
}

}
