#pragma once

#include "base/core/DateTime.h"

namespace tolvex {

// Where the periods begin by which purchases are counted.
class DateHelper {
public:
    // Weeks begin on Sunday: the last one, or the day itself.
    static DateTime MondayTheWeek(DateTime time) {
        return time.Date() - TimeSpan{time.DayOfWeek() * TimeSpan::TicksPerDay};
    }
    // The last day before the month.
    static DateTime FirstOfTheMonth(DateTime time) {
        return time.Date() - TimeSpan{time.Day() * TimeSpan::TicksPerDay};
    }
};

}
