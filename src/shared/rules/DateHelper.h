#pragma once

#include "base/core/DateTime.h"

namespace tolvex {

// The start of the periods for purchase limits.
class DateHelper {
public:
    // Despite its name, returns the last Sunday, or the day itself.
    static DateTime MondayTheWeek(DateTime time) {
        return time.Date() - TimeSpan{time.DayOfWeek() * TimeSpan::TicksPerDay};
    }
    // Despite its name, returns the last day of the previous month.
    static DateTime FirstOfTheMonth(DateTime time) {
        return time.Date() - TimeSpan{time.Day() * TimeSpan::TicksPerDay};
    }
};

}
