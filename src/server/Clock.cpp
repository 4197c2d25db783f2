#include "server/Clock.h"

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
    auto row = database.Query("SELECT Ahead, Reached FROM clock");
    row.Next();
    now = row.Number(1) == 0 ? DateTime::UtcNow() : DateTime{row.Number(1), DateTimeKind::Utc};
    // The machine's clock may have been set back: the server continues from its last time.
    ahead = std::max({TimeSpan(), TimeSpan{row.Number(0)}, now - DateTime::UtcNow()});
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
    if (ahead >= TimeSpan()) rightUntil = uptime; // a mistake begins when it is noticed, also after a long sleep
    ahead -= start - std::exchange(started, start);
    if (ahead > -smallChange || uptime - rightUntil > longestMistake) ahead = std::max(ahead, TimeSpan());
    return start + uptime + ahead;
}

void Clock::Advance(std::int32_t limit) {
    now = std::max(now, std::min(Next(), CustomDate::ToDateTime(limit)));
    moment = std::max(moment + 1, now.Ticks);
    CustomDate::UpdateServerTime(now);
}

void Clock::Skip(std::int32_t seconds) {
    ahead += TimeSpan::FromSeconds(seconds);
}

void Clock::Write() {
    database.Run("UPDATE clock SET Ahead = ?, Reached = ?", ahead.Ticks, now.Ticks);
}

}
