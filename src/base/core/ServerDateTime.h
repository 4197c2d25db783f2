/*
 * Wraps a point in time and compares it with the server's clock. The static functions accept a
 * DateTime, a time in whole seconds or another ServerDateTime, and the last two are converted and
 * passed to the DateTime version. The members without arguments pass their own value to the same
 * functions. The clock is read anew in each such call, so two calls in a row can see different
 * times.
 */
#pragma once

#include "base/core/CustomDate.h"
#include "base/core/Event.h"

#include <string>
#include <string_view>

namespace tolvex {

// A point in time on the server's clock, which is used for all waiting times.
class ServerDateTime {
public:
    // This member hides the type of the same name within the class, which is why the type is
    // written with its namespace here.
    tolvex::DateTime DateTime;

    ServerDateTime() = default;
    // Both converting constructors are explicit, so a plain number or DateTime picks its own
    // overload below and doesn't silently become a ServerDateTime.
    explicit ServerDateTime(tolvex::DateTime dateTime) : DateTime(dateTime) {}
    explicit ServerDateTime(std::int32_t serverTimeInSeconds) : DateTime(CustomDate::ToDateTime(serverTimeInSeconds)) {}

    static ServerDateTime MinValue() { return ServerDateTime(tolvex::DateTime{}); }
    static ServerDateTime MaxValue() { return ServerDateTime(tolvex::DateTime{tolvex::DateTime::MaxTicks}); }

    static ServerDateTime Now() { return ServerDateTime(CustomDate::ServerNow()); }
    static ServerDateTime UtcBeginOfDay() { return ServerDateTime(CustomDate::ServerNow().Date()); }
    static ServerDateTime UtcBeginOfNextDay();

    // Negative once the moment has passed; PassedFrom has the opposite sign.
    static TimeSpan LeftUntil(tolvex::DateTime moment) { return moment - CustomDate::ServerNow(); }
    static TimeSpan LeftUntil(std::int32_t customDate) { return LeftUntil(CustomDate::ToDateTime(customDate)); }
    static TimeSpan LeftUntil(const ServerDateTime& moment) { return LeftUntil(moment.DateTime); }
    static TimeSpan PassedFrom(tolvex::DateTime moment) { return CustomDate::ServerNow() - moment; }
    static TimeSpan PassedFrom(std::int32_t customDate) { return PassedFrom(CustomDate::ToDateTime(customDate)); }
    static TimeSpan PassedFrom(const ServerDateTime& moment) { return PassedFrom(moment.DateTime); }
    // The exact moment counts as expired, which agrees with LeftUntil giving zero then.
    static bool TimeHasExpired(tolvex::DateTime moment) { return moment <= CustomDate::ServerNow(); }
    static bool TimeHasExpired(std::int32_t customDate) { return TimeHasExpired(CustomDate::ToDateTime(customDate)); }
    static bool TimeHasExpired(const ServerDateTime& moment) { return TimeHasExpired(moment.DateTime); }

    TimeSpan TimeLeft() const { return LeftUntil(DateTime); }
    TimeSpan TimePassed() const { return PassedFrom(DateTime); }
    bool TimeHasExpired() const { return TimeHasExpired(DateTime); }
    tolvex::DateTime BeginOfDay() const { return DateTime.Date(); }

    // The number of 100 ns since 1601, as digits. Invalid text gives the current time.
    static ServerDateTime FromFileTimeUtc(std::string_view fileTimeUtc);
    // Throws an OutOfRangeError for times before 1601, because the result would be negative.
    static std::string ToFileTimeUtc(tolvex::DateTime dateTime);
    std::string FileTimeUtc() const { return ToFileTimeUtc(DateTime); }

    std::string ToString() const { return DateTime.ToText(); }
    friend auto operator<=>(const ServerDateTime& a, const ServerDateTime& b) { return a.DateTime <=> b.DateTime; }
    // Needed beside the operator above: a <=> that isn't defaulted doesn't provide ==.
    friend bool operator==(const ServerDateTime& a, const ServerDateTime& b) { return a.DateTime == b.DateTime; }

    // Raised with the server's time after each synchronisation.
    static Event<tolvex::DateTime>& OnDateTimeSynced();
    // Called after each synchronisation.
    static void DateTimeSynced();
};

}
