/*
 * Implements dates and time spans as counts of ticks, 100 nanoseconds each, starting with the year
 * 1. Calendar and TicksOf translate between ticks and the calendar of std::chrono, which counts
 * days from 1970, and the C library supplies the offset of the local time zone. The Take functions
 * parse from the front of a view and shorten it by what they used. Both FromText methods chain
 * them and accept a text only if nothing is left at the end.
 */
#include "base/core/DateTime.h"

#include "base/core/DeviceClock.h"
#include "base/core/Numbers.h"

#include <charconv>
#include <chrono>
#include <cmath>
#include <ctime>

namespace tolvex {

namespace {

using Numbers::Digits;

using std::chrono::days;
using std::chrono::year_month_day;

// The days between tick 0 and 1970, by which the two ways of counting differ.
constexpr std::int64_t DaysToUnixEpoch = DateTime::UnixEpochTicks / TimeSpan::TicksPerDay;

year_month_day Calendar(const DateTime& date) {
    return year_month_day(std::chrono::sys_days(days(date.Ticks / TimeSpan::TicksPerDay - DaysToUnixEpoch)));
}

std::int64_t TicksOf(year_month_day date) {
    return (std::chrono::sys_days(date).time_since_epoch().count() + DaysToUnixEpoch) * TimeSpan::TicksPerDay;
}

// Takes the ticks since midnight and writes a fraction only if there is one. For 3723.5 seconds,
// 3723 / 3600 is 1, 3723 / 60 % 60 is 2 and 3723 % 60 is 3, which gives "01:02:03.5000000".
std::string Clock(std::int64_t ticksOfDay) {
    const std::int64_t seconds = ticksOfDay / TimeSpan::TicksPerSecond;
    std::string text = Digits(seconds / 3600, 2) + ":" + Digits(seconds / 60 % 60, 2) + ":" + Digits(seconds % 60, 2);
    if (const std::int64_t fraction = ticksOfDay % TimeSpan::TicksPerSecond) text += "." + Digits(fraction, 7);
    return text;
}

// Removes the digits at the front of the text and returns their value.
std::optional<std::int64_t> TakeNumber(std::string_view& text) {
    std::int64_t number = 0;
    // The first character must be a digit because from_chars would also accept a minus sign. A
    // number too large for 64 bits gives no value either, and the text stays as it was.
    if (text.empty() || text[0] < '0' || text[0] > '9') return std::nullopt;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc()) return std::nullopt;
    text.remove_prefix(static_cast<std::size_t>(end - text.data()));
    return number;
}

bool Take(std::string_view& text, char wanted) {
    if (!text.starts_with(wanted)) return false;
    text.remove_prefix(1);
    return true;
}

// Reads hours and minutes, then optional seconds and an optional fraction, and returns the ticks
// since midnight. It stops at the first character it can't use, so the caller has to check the
// rest. After a failure, part of the text may already be gone.
std::optional<std::int64_t> TakeClock(std::string_view& text) {
    const auto hours = TakeNumber(text);
    const bool toMinutes = Take(text, ':');
    const auto minutes = TakeNumber(text);
    if (!hours || !toMinutes || !minutes || *hours > 23 || *minutes > 59) return std::nullopt;
    std::int64_t ticks = (*hours * 3600 + *minutes * 60) * TimeSpan::TicksPerSecond;
    if (!Take(text, ':')) return ticks;
    const auto seconds = TakeNumber(text);
    if (!seconds || *seconds > 59) return std::nullopt;
    ticks += *seconds * TimeSpan::TicksPerSecond;
    if (!Take(text, '.')) return ticks;
    const std::size_t before = text.size();
    auto fraction = TakeNumber(text);
    // Counts the digits by how much the text shrank, since the value alone loses zeros at the
    // front. ".05" has two digits and the value 5; five more zeros make it 500,000 ticks, which is
    // 0.05 seconds.
    const std::size_t digits = before - text.size();
    if (!fraction || digits > 7) return std::nullopt;
    for (std::size_t i = digits; i < 7; ++i)
        *fraction *= 10;
    return ticks + *fraction;
}

}

TimeSpan TimeSpan::FromSeconds(double seconds) {
    // Rounds to the nearest tick. The other factories convert to seconds and end up here.
    return {std::llround(seconds * TicksPerSecond)};
}
TimeSpan TimeSpan::FromMilliseconds(double milliseconds) {
    return FromSeconds(milliseconds / 1000);
}
TimeSpan TimeSpan::FromMinutes(double minutes) {
    return FromSeconds(minutes * 60);
}
TimeSpan TimeSpan::FromHours(double hours) {
    return FromSeconds(hours * 3600);
}
TimeSpan TimeSpan::FromDays(double days) {
    return FromSeconds(days * 86400);
}

std::string TimeSpan::ToText() const {
    // Subtracts without a sign, since the lowest 64-bit number has no positive counterpart and
    // negating it would overflow.
    const std::uint64_t size = Ticks < 0 ? 0 - static_cast<std::uint64_t>(Ticks) : static_cast<std::uint64_t>(Ticks);
    std::string text = Ticks < 0 ? "-" : "";
    if (const std::uint64_t days = size / TicksPerDay) text += std::to_string(days) + ".";
    return text + Clock(static_cast<std::int64_t>(size % TicksPerDay));
}

std::optional<TimeSpan> TimeSpan::FromText(std::string_view text) {
    const bool negative = Take(text, '-');
    std::int64_t days = 0;
    // The first number can be days or hours, so it is read from a copy. In "1.02:03:04" a dot
    // follows and 1 is the days; in "02:03:04" a colon follows, and TakeClock reads the 2 again as
    // hours. A number on its own, such as "5", is days.
    std::string_view rest = text;
    const auto first = TakeNumber(rest);
    if (first && (rest.empty() || rest[0] == '.')) {
        // No more whole days than this fit into 64 bits of ticks.
        if (*first > 10'675'199) return std::nullopt;
        days = *first;
        text = rest;
        if (!text.empty()) text.remove_prefix(1);
    }
    std::int64_t ticks = 0;
    if (!text.empty()) {
        const auto clock = TakeClock(text);
        if (!clock || !text.empty()) return std::nullopt;
        ticks = *clock;
    } else if (!first) {
        // Nothing but perhaps a minus sign was there.
        return std::nullopt;
    }
    ticks += days * TicksPerDay;
    return TimeSpan{negative ? -ticks : ticks};
}

DateTime DateTime::UtcNow() {
    return DeviceClock::Now();
}

// Doesn't check the date: a day after the end of the month runs on into the next one. The month
// must be from 1 to 12.
DateTime DateTime::Utc(int year, int month, int day, int hour, int minute, int second) {
    const year_month_day date(std::chrono::year(year), std::chrono::month(static_cast<unsigned>(month)),
                              std::chrono::day(static_cast<unsigned>(day)));
    return {TicksOf(date) + (hour * 3600LL + minute * 60 + second) * TimeSpan::TicksPerSecond, DateTimeKind::Utc};
}

DateTime DateTime::FromUnixSeconds(std::int64_t seconds) {
    return {UnixEpochTicks + seconds * TimeSpan::TicksPerSecond, DateTimeKind::Utc};
}

std::int64_t DateTime::ToUnixSeconds() const {
    // ToUtc comes first, because local ticks contain the offset of the time zone.
    return (ToUtc().Ticks - UnixEpochTicks) / TimeSpan::TicksPerSecond;
}

int DateTime::Year() const {
    return static_cast<int>(Calendar(*this).year());
}
int DateTime::Month() const {
    return static_cast<int>(static_cast<unsigned>(Calendar(*this).month()));
}
int DateTime::Day() const {
    return static_cast<int>(static_cast<unsigned>(Calendar(*this).day()));
}

// A moment of unspecified kind is treated as UTC, here and in ToUtc.
DateTime DateTime::ToLocal() const {
    if (Kind == DateTimeKind::Local) return *this;
    const std::time_t seconds = (Ticks - UnixEpochTicks) / TimeSpan::TicksPerSecond;
    std::tm local{};
    tzset(); // otherwise localtime_r keeps the time zone in which the game started
    localtime_r(&seconds, &local);
    // tm_gmtoff is the offset in seconds at that very moment, including summer time.
    return {Ticks + local.tm_gmtoff * TimeSpan::TicksPerSecond, DateTimeKind::Local};
}

DateTime DateTime::ToUtc() const {
    if (Kind != DateTimeKind::Local) return {Ticks, DateTimeKind::Utc};
    std::tm local{};
    // std::tm counts years from 1900 and months from 0.
    local.tm_year = Year() - 1900;
    local.tm_mon = Month() - 1;
    local.tm_mday = Day();
    local.tm_hour = Hour();
    local.tm_min = Minute();
    local.tm_sec = Second();
    // Lets mktime find out whether summer time applies on that date.
    local.tm_isdst = -1;
    // mktime knows only whole seconds, so the fraction is added again.
    return {UnixEpochTicks + std::mktime(&local) * TimeSpan::TicksPerSecond + Ticks % TimeSpan::TicksPerSecond,
            DateTimeKind::Utc};
}

DateTime DateTime::AddMonths(int months) const {
    const year_month_day date = Calendar(*this);
    year_month_day moved = date + std::chrono::months(months);
    // Keeps the result within the month: January 31 plus one month would be February 31 and
    // becomes the last day of February. The time of day and the kind don't change.
    if (!moved.ok()) moved = moved.year() / moved.month() / std::chrono::last;
    return {TicksOf(moved) + Ticks % TimeSpan::TicksPerDay, Kind};
}

// Only UTC is marked, with a "Z". Local and unspecified times look alike, and FromText reads both
// as unspecified.
std::string DateTime::ToText() const {
    const year_month_day date = Calendar(*this);
    return Digits(static_cast<int>(date.year()), 4) + "-" + Digits(static_cast<unsigned>(date.month()), 2) + "-" +
           Digits(static_cast<unsigned>(date.day()), 2) + "T" + Clock(Ticks % TimeSpan::TicksPerDay) +
           (Kind == DateTimeKind::Utc ? "Z" : "");
}

std::optional<DateTime> DateTime::FromText(std::string_view text) {
    const auto year = TakeNumber(text);
    const bool toMonth = Take(text, '-');
    const auto month = TakeNumber(text);
    const bool toDay = Take(text, '-');
    const auto day = TakeNumber(text);
    if (!year || !toMonth || !month || !toDay || !day || *year < 1 || *year > 9999) return std::nullopt;
    const year_month_day date(std::chrono::year(static_cast<int>(*year)),
                              std::chrono::month(static_cast<unsigned>(*month)),
                              std::chrono::day(static_cast<unsigned>(*day)));
    // Refuses days that the calendar doesn't have, such as February 30.
    if (!date.ok()) return std::nullopt;
    DateTime result{TicksOf(date), DateTimeKind::Unspecified};
    // The time is optional, and without it the result is midnight. Once the separator is there,
    // though, a valid time must follow.
    if (Take(text, 'T') || Take(text, ' ')) {
        const auto clock = TakeClock(text);
        if (!clock) return std::nullopt;
        result.Ticks += *clock;
    }
    if (Take(text, 'Z')) result.Kind = DateTimeKind::Utc;
    return text.empty() ? std::optional(result) : std::nullopt;
}

}
