/*
 * Stores a number with the server day of its last assignment, so a read on another day gives 0 and
 * nothing has to reset it.
 */
#pragma once

#include "base/core/CustomDate.h"

namespace tolvex {

inline std::int64_t ServerDay() {
    return CustomDate::ServerNow().Ticks / TimeSpan::TicksPerDay;
}

// A number that the server resets each day.
class DailyCount {
public:
    DailyCount& operator=(std::int32_t counted) {
        count = counted;
        day = ServerDay();
        return *this;
    }
    operator std::int32_t() const { return day == ServerDay() ? count : 0; }

private:
    std::int32_t count = 0;
    std::int64_t day = 0;
};

}
