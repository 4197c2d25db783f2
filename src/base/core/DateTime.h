/*
 * Represents dates and durations as 64-bit tick counts, so arithmetic and ordering are plain
 * integer operations. Subtracting one DateTime from another gives a TimeSpan, and adding a span to
 * a date or subtracting one keeps the date's kind. Clock fields are cut out of the count by
 * division and remainder, without any time zone adjustment. Two dates of different kinds should be
 * brought to the same kind first if their order or distance is to mean real time.
 */
#pragma once

#include "base/core/Enumeration.h"

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace tolvex {

// A signed number of ticks of 100 nanoseconds.
struct TimeSpan {
    std::int64_t Ticks = 0;

    static constexpr std::int64_t TicksPerSecond = 10'000'000;
    static constexpr std::int64_t TicksPerDay = 86'400 * TicksPerSecond;

    static TimeSpan FromSeconds(double seconds);
    static TimeSpan FromMilliseconds(double milliseconds);
    static TimeSpan FromMinutes(double minutes);
    static TimeSpan FromHours(double hours);
    static TimeSpan FromDays(double days);

    // The Total functions express the whole span in one unit, with a fraction: 90 seconds gives
    // 1.5 from TotalMinutes(), but 1 from Minutes().
    double TotalSeconds() const { return static_cast<double>(Ticks) / TicksPerSecond; }
    double TotalMinutes() const { return TotalSeconds() / 60; }
    double TotalHours() const { return TotalSeconds() / 3600; }
    double TotalDays() const { return static_cast<double>(Ticks) / TicksPerDay; }

    // Days() isn't wrapped, while the smaller parts are remainders within the next larger unit: 36
    // hours gives 1 day and 12 hours. Integer division truncates towards zero, so the parts of a
    // negative span are negative or zero: -90 minutes gives -1 hour and -30 minutes.
    int Days() const { return static_cast<int>(Ticks / TicksPerDay); }
    int Hours() const { return static_cast<int>(Ticks / (3600 * TicksPerSecond) % 24); }
    int Minutes() const { return static_cast<int>(Ticks / (60 * TicksPerSecond) % 60); }
    int Seconds() const { return static_cast<int>(Ticks / TicksPerSecond % 60); }
    int Milliseconds() const { return static_cast<int>(Ticks / 10'000 % 1000); }

    // "[-][d.]hh:mm:ss[.fffffff]", for reading and writing.
    std::string ToText() const;
    static std::optional<TimeSpan> FromText(std::string_view text);

    TimeSpan operator-() const { return {-Ticks}; }
    TimeSpan& operator+=(TimeSpan other) { return Ticks += other.Ticks, *this; }
    TimeSpan& operator-=(TimeSpan other) { return Ticks -= other.Ticks, *this; }
    friend TimeSpan operator+(TimeSpan a, TimeSpan b) { return {a.Ticks + b.Ticks}; }
    friend TimeSpan operator-(TimeSpan a, TimeSpan b) { return {a.Ticks - b.Ticks}; }
    // The defaulted comparison also supplies operator==.
    friend auto operator<=>(const TimeSpan&, const TimeSpan&) = default;
};

ENUMERATION(DateTimeKind, std::uint8_t, Unspecified = 0, Utc = 1, Local = 2);

// A point in time, in ticks of 100 nanoseconds since 0001-01-01 00:00:00. Comparisons and differences ignore the kind.
struct DateTime {
    std::int64_t Ticks = 0;
    DateTimeKind Kind = DateTimeKind::Unspecified;

    // The last tick of 9999-12-31.
    static constexpr std::int64_t MaxTicks = 3'155'378'975'999'999'999;
    // 1970-01-01 00:00:00, which is 719,162 days times TicksPerDay.
    static constexpr std::int64_t UnixEpochTicks = 621'355'968'000'000'000;

    static DateTime UtcNow();
    static DateTime Utc(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
    static DateTime FromUnixSeconds(std::int64_t seconds);
    std::int64_t ToUnixSeconds() const;

    int Year() const;
    int Month() const;
    int Day() const;
    int Hour() const { return static_cast<int>(Ticks / (3600 * TimeSpan::TicksPerSecond) % 24); }
    int Minute() const { return static_cast<int>(Ticks / (60 * TimeSpan::TicksPerSecond) % 60); }
    int Second() const { return static_cast<int>(Ticks / TimeSpan::TicksPerSecond % 60); }
    // Day 0, 0001-01-01, is a Monday, hence the added 1. The Unix epoch gives (719,162 + 1) % 7 =
    // 4, a Thursday.
    int DayOfWeek() const { return static_cast<int>((Ticks / TimeSpan::TicksPerDay + 1) % 7); } // Sunday is 0
    DateTime Date() const { return {Ticks - Ticks % TimeSpan::TicksPerDay, Kind}; }

    DateTime ToLocal() const;
    DateTime ToUtc() const;
    DateTime AddMonths(int months) const;

    // "yyyy-MM-ddTHH:mm:ss[.fffffff][Z]", for reading and writing.
    std::string ToText() const;
    static std::optional<DateTime> FromText(std::string_view text);

    DateTime& operator+=(TimeSpan span) { return Ticks += span.Ticks, *this; }
    friend DateTime operator+(DateTime date, TimeSpan span) { return {date.Ticks + span.Ticks, date.Kind}; }
    friend DateTime operator-(DateTime date, TimeSpan span) { return {date.Ticks - span.Ticks, date.Kind}; }
    friend TimeSpan operator-(DateTime a, DateTime b) { return {a.Ticks - b.Ticks}; }
    // Has to be written out, because a comparison operator that isn't defaulted doesn't supply
    // equality.
    friend bool operator==(DateTime a, DateTime b) { return a.Ticks == b.Ticks; }
    friend auto operator<=>(DateTime a, DateTime b) { return a.Ticks <=> b.Ticks; }
};

}
