/*
 * Writes moments and time spans by a format text. A format of one letter selects a ready-made
 * form, for which StandardMoment mostly asks the culture. Longer ones go through Fill, which
 * splits the format into runs of equal letters and lets a callback of FormatMoment or FormatSpan
 * replace each run. Letters that the callback doesn't know are copied, as are quoted and escaped
 * texts.
 */
#include "base/core/DateFormat.h"

#include "base/core/Numbers.h"

#include <algorithm>
#include <cstdlib>
#include <functional>
#include <optional>

namespace tolvex {

namespace {

using Numbers::Digits;

// Writes all seven digits first and then cuts, so zeros at the front survive and nothing is
// rounded: 500,000 ticks are "0500000", and a width of 3 gives "050". std::abs is for negative
// spans, whose remainder is negative too.
std::string Fraction(std::int64_t ticks, std::size_t width) {
    return Digits(std::abs(ticks % TimeSpan::TicksPerSecond), 7).substr(0, std::min<std::size_t>(width, 7));
}

// Replaces each run of equal letters with the result of `write`; copies the run if there is none.
std::string Fill(std::string_view format,
                 const std::function<std::optional<std::string>(char letter, std::size_t count)>& write) {
    std::string text;
    while (!format.empty()) {
        const char c = format[0];
        // Copies quoted text without its quotes, so HH'h'mm can give "09h05". If the closing quote
        // is missing, the rest of the format counts as quoted.
        if (c == '\'' || c == '"') {
            const auto end = std::min(format.find(c, 1), format.size());
            text += format.substr(1, end - 1);
            format.remove_prefix(std::min(end + 1, format.size()));
            continue;
        }
        // Copies the next character as it is. A backslash at the very end has none and is copied
        // itself by the code below.
        if (c == '\\' && format.size() > 1) {
            text += format[1];
            format.remove_prefix(2);
            continue;
        }
        const std::size_t count = std::min(format.find_first_not_of(c), format.size());
        text += write(c, count).value_or(std::string(format.substr(0, count)));
        format.remove_prefix(count);
    }
    return text;
}

std::string StandardMoment(const Culture& culture, const DateTime& moment, char format) {
    using enum Culture::Style;
    switch (format) {
    case 'd':
        return culture.FormatDate(moment, Short, None);
    case 'D':
        return culture.FormatDate(moment, Long, None);
    case 't':
        return culture.FormatDate(moment, None, Short);
    case 'T':
        return culture.FormatDate(moment, None, Long);
    case 'g':
        return culture.FormatDate(moment, Short, Short);
    case 'G':
        return culture.FormatDate(moment, Short, Long);
    case 's':
        // Has more than one letter, so this call goes on to Fill and doesn't come back here. "T"
        // isn't one of the letters replaced there and stays in the text.
        return FormatMoment(culture, moment, "yyyy-MM-ddTHH:mm:ss");
    default:
        return moment.ToText();
    }
}

}

std::string FormatMoment(const Culture& culture, const DateTime& moment, std::string_view format) {
    // Comparing addresses is enough, since there is only one invariant culture.
    if (format.empty())
        return &culture == &Culture::Invariant() ? moment.ToText() : StandardMoment(culture, moment, 'G');
    // A single "d" is therefore the short date; the day's number needs a longer format, such as
    // "dd".
    if (format.size() == 1) return StandardMoment(culture, moment, format[0]);

    return Fill(format, [&](char letter, std::size_t count) -> std::optional<std::string> {
        // Three letters give the short name and four or more the long one. One or two give the
        // number instead.
        const auto style = count == 3 ? Culture::Style::Short : Culture::Style::Long;
        // On a 12-hour clock, hours 0 and 12 are both written as 12, and 13 as 1.
        const int hour = moment.Hour() % 12 == 0 ? 12 : moment.Hour() % 12;
        switch (letter) {
        case 'y':
            return Digits(count <= 2 ? moment.Year() % 100 : moment.Year(), count);
        case 'M':
            return count > 2 ? culture.MonthName(moment.Month(), style) : Digits(moment.Month(), count);
        case 'd':
            return count > 2 ? culture.DayName(moment.DayOfWeek(), style) : Digits(moment.Day(), count);
        case 'H':
            return Digits(moment.Hour(), count);
        case 'h':
            return Digits(hour, count);
        case 'm':
            return Digits(moment.Minute(), count);
        case 's':
            return Digits(moment.Second(), count);
        case 'f':
            return Fraction(moment.Ticks, count);
        case 't':
            // "t" gives "A" or "P", and "tt" the whole word. These are the same in all cultures.
            return std::string(moment.Hour() < 12 ? "AM" : "PM").substr(0, count);
        default:
            return std::nullopt;
        }
    });
}

std::string FormatSpan(const Culture& culture, const TimeSpan& span, std::string_view format) {
    if (format.size() <= 1) return span.ToText();
    // The sign is written once, before everything else. The parts below drop theirs, or a span
    // would read "-1:-30" instead of "-1:30".
    const std::string sign = span.Ticks < 0 ? culture.NumberFormat().negativeSign : "";
    return sign + Fill(format, [&](char letter, std::size_t count) -> std::optional<std::string> {
               switch (letter) {
               case 'd':
                   return Digits(std::abs(span.Days()), count);
               case 'H':
               case 'h':
                   return Digits(std::abs(span.Hours()), count);
               case 'm':
                   return Digits(std::abs(span.Minutes()), count);
               case 's':
                   return Digits(std::abs(span.Seconds()), count);
               case 'f':
                   return Fraction(span.Ticks, count);
               default:
                   return std::nullopt;
               }
           });
}

}
