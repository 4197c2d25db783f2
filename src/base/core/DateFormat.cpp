#include "base/core/DateFormat.h"

#include "base/core/Numbers.h"

#include <algorithm>
#include <cstdlib>
#include <functional>

namespace tolvex {

namespace {

using Numbers::Digits;

std::string Fraction(std::int64_t ticks, std::size_t width) {
    return Digits(std::abs(ticks % TimeSpan::TicksPerSecond), 7).substr(0, std::min<std::size_t>(width, 7));
}

// Calls `letters` for each run of equal letters; copies those for which it returns false.
std::string Fill(std::string_view format, const std::function<bool(std::string&, char, std::size_t)>& letters) {
    std::string text;
    while (!format.empty()) {
        const char c = format[0];
        if (c == '\'' || c == '"') {
            const auto end = std::min(format.find(c, 1), format.size());
            text += format.substr(1, end - 1);
            format.remove_prefix(std::min(end + 1, format.size()));
            continue;
        }
        if (c == '\\' && format.size() > 1) {
            text += format[1];
            format.remove_prefix(2);
            continue;
        }
        const std::size_t count = std::min(format.find_first_not_of(c), format.size());
        if (!letters(text, c, count)) text += format.substr(0, count);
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
        return FormatMoment(culture, moment, "yyyy-MM-ddTHH:mm:ss");
    default:
        return moment.ToText();
    }
}

}

std::string FormatMoment(const Culture& culture, const DateTime& moment, std::string_view format) {
    if (format.empty())
        return &culture == &Culture::Invariant() ? moment.ToText() : StandardMoment(culture, moment, 'G');
    if (format.size() == 1) return StandardMoment(culture, moment, format[0]);

    return Fill(format, [&](std::string& text, char letter, std::size_t count) {
        const auto style = count == 3 ? Culture::Style::Short : Culture::Style::Long;
        const int hour = moment.Hour() % 12 == 0 ? 12 : moment.Hour() % 12;
        switch (letter) {
        case 'y':
            return text += Digits(count <= 2 ? moment.Year() % 100 : moment.Year(), count), true;
        case 'M':
            return text += count > 2 ? culture.MonthName(moment.Month(), style) : Digits(moment.Month(), count), true;
        case 'd':
            return text += count > 2 ? culture.DayName(moment.DayOfWeek(), style) : Digits(moment.Day(), count), true;
        case 'H':
            return text += Digits(moment.Hour(), count), true;
        case 'h':
            return text += Digits(hour, count), true;
        case 'm':
            return text += Digits(moment.Minute(), count), true;
        case 's':
            return text += Digits(moment.Second(), count), true;
        case 'f':
            return text += Fraction(moment.Ticks, count), true;
        case 't':
            return text += std::string(moment.Hour() < 12 ? "AM" : "PM").substr(0, count), true;
        default:
            return false;
        }
    });
}

std::string FormatSpan(const Culture& culture, const TimeSpan& span, std::string_view format) {
    if (format.size() <= 1) return span.ToText();
    const std::string sign = span.Ticks < 0 ? culture.NumberFormat().negativeSign : "";
    return sign + Fill(format, [&](std::string& text, char letter, std::size_t count) {
               switch (letter) {
               case 'd':
                   return text += Digits(std::abs(span.Days()), count), true;
               case 'H':
               case 'h':
                   return text += Digits(std::abs(span.Hours()), count), true;
               case 'm':
                   return text += Digits(std::abs(span.Minutes()), count), true;
               case 's':
                   return text += Digits(std::abs(span.Seconds()), count), true;
               case 'f':
                   return text += Fraction(span.Ticks, count), true;
               default:
                   return false;
               }
           });
}

}
