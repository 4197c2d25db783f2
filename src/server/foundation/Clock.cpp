#include "server/foundation/Clock.h"

#include "base/core/CustomDate.h"
#include "base/core/DeviceClock.h"
#include "server/store/Database.h"

#include <algorithm>
#include <utility>

namespace tolvex::server {

namespace {

DateTime MachineStart() {
    return DateTime::UtcNow() - DeviceClock::Uptime();
}

}

Clock::Clock(Database& database) : database(database), started(MachineStart()), rightUntil(DeviceClock::Uptime()) {
    const TimeSpan longestWait = TimeSpan::FromDays(1);
    auto row = database.Query("SELECT Ahead, Reached, Machine FROM clock");
    row.Next();
    skipped = std::max(TimeSpan(), TimeSpan{row.Number(0)});
    const DateTime expected = DateTime::UtcNow() + skipped;
    now = row.Number(1) == 0 ? expected : DateTime{row.Number(1), DateTimeKind::Utc};
    correction = std::max(TimeSpan(), now - expected);
    // If the machine's clock was ahead for years, trainings still go on while the server is off.
    const DateTime lastOfMachine{row.Number(2), DateTimeKind::Utc};
    if (correction > longestWait) correction += std::max(TimeSpan(), DateTime::UtcNow() - lastOfMachine);
}

std::int32_t Clock::Seconds() const {
    return CustomDate::ToCustomDate(now);
}
std::int32_t Clock::Coming() {
    return CustomDate::ToCustomDate(std::max(now, Next()));
}

// When somebody sets the machine's clock, the server's time doesn't jump, because the clock may only be wrong for a
// moment. The server follows if it stays ahead.
DateTime Clock::Next() {
    const TimeSpan smallChange = TimeSpan::FromMinutes(1);
    const TimeSpan longestMistake = TimeSpan::FromMinutes(10);
    const TimeSpan uptime = DeviceClock::Uptime();
    const DateTime start = MachineStart();
    if (correction >= TimeSpan()) rightUntil = uptime; // a mistake begins when it is noticed, also after a long sleep
    correction -= start - std::exchange(started, start);
    if (correction > -smallChange || uptime - rightUntil > longestMistake)
        correction = std::max(correction, TimeSpan());
    return start + uptime + skipped + correction;
}

void Clock::Advance(std::int32_t limit) {
    now = std::max(now, std::min(Next(), CustomDate::ToDateTime(limit)));
    moment = std::max(moment + 1, now.Ticks);
    CustomDate::UpdateServerTime(now);
}

void Clock::Skip(std::int32_t seconds) {
    skipped += TimeSpan::FromSeconds(seconds);
}

void Clock::Write() {
    database.Run("UPDATE clock SET Ahead = ?, Reached = ?, Machine = ?", skipped.Ticks, now.Ticks,
                 DateTime::UtcNow().Ticks);
}

}
