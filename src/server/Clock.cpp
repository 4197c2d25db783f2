#include "server/Clock.h"

#include "base/core/CustomDate.h"
#include "server/store/Database.h"

#include <algorithm>

namespace tolvex::server {

Clock::Clock(Database& database) : database(database) {
    auto row = database.Query("SELECT Ahead, Reached FROM clock");
    row.Next();
    ahead = {row.Number(0)};
    now = row.Number(1) == 0 ? DateTime::UtcNow() : DateTime{row.Number(1), DateTimeKind::Utc};
}

std::int32_t Clock::Seconds() const {
    return CustomDate::ToCustomDate(now);
}
std::int32_t Clock::Coming() const {
    return CustomDate::ToCustomDate(std::max(now, DateTime::UtcNow() + ahead));
}

void Clock::Advance(std::int32_t limit) {
    const DateTime coming = DateTime::UtcNow() + ahead;
    // The machine's clock was set back: continue from the last server time.
    if (coming < now) ahead += now - coming;
    now = std::max(now, std::min(coming, CustomDate::ToDateTime(limit)));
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
