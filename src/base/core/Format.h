#pragma once

#include "base/core/Culture.h"
#include "base/core/Decimal.h"
#include "base/core/Describe.h"

#include <initializer_list>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <variant>

namespace tolvex {

// A value to format: numbers, texts, bools ("True"), enumerations by name, dates, and everything with a ToText().
class FormatValue {
public:
    struct Named {
        const EnumerationTable* names;
        std::int64_t value;
    };
    using Any = std::variant<std::monostate, bool, std::int64_t, std::uint64_t, float, double, Decimal, DateTime,
                             TimeSpan, Named, std::string_view, std::string>;

    FormatValue() = default;
    FormatValue(std::nullptr_t) {}
    FormatValue(const char* text) : value(std::string_view(text ? text : "")) {}
    FormatValue(std::string_view text) : value(text) {}
    FormatValue(const std::string& text) : value(std::string_view(text)) {}
    FormatValue(char letter) : value(std::string(1, letter)) {}
    FormatValue(const Decimal& number) : value(number) {}
    FormatValue(const DateTime& moment) : value(moment) {}
    FormatValue(const TimeSpan& span) : value(span) {}
    template<class T>
        requires std::is_arithmetic_v<T>
    FormatValue(T number) {
        if constexpr (std::is_same_v<T, bool> || std::is_floating_point_v<T>)
            value = number;
        else if constexpr (std::is_signed_v<T>)
            value = std::int64_t{number};
        else
            value = std::uint64_t{number};
    }
    template<NamedEnumeration E>
    FormatValue(E member) : value(Named{&Enumeration::Table<E>(), static_cast<std::int64_t>(member)}) {}
    template<HasText T>
        requires(!std::is_same_v<T, Decimal> && !std::is_same_v<T, DateTime> && !std::is_same_v<T, TimeSpan>)
    FormatValue(const T& object) : value(std::string(object.ToText())) {}
    // An empty optional gives an empty text.
    template<class T>
    FormatValue(const std::optional<T>& held) : FormatValue(held ? FormatValue(*held) : FormatValue()) {}

    const Any& Get() const { return value; }

private:
    Any value;
};

// Formats one value; "l" writes a text in small letters. The format can also follow the colon in a pattern:
//   n2 f1 d3 p0 c x8 g     with this many digits; n groups thousands, p writes a fraction as percent
//   00  0.0  #,##0.##      digit by digit, with optional sections after ";" for negative numbers and zero
//   yyyy-MM-dd HH:mm:ss    dates and spans; d D t T g G s for the culture's own formats
std::string FormatOne(const Culture& culture, const FormatValue& value, std::string_view format = {});

std::string FormatAll(const Culture& culture, std::string_view pattern, std::span<const FormatValue> values);
inline std::string FormatAll(const Culture& culture, std::string_view pattern,
                             std::initializer_list<FormatValue> values) {
    return FormatAll(culture, pattern, std::span(values.begin(), values.size()));
}

// The number of values that a pattern needs: its highest index plus one.
std::size_t CountPlaces(std::string_view pattern);

// Fills a pattern that is only known at run time: Format("{0} of {1:n0}", count, total). "{0,5}" pads with spaces and
// "{{" writes a brace. It never fails: placeholders without a value and single braces stay as they are.
// With the culture of a left-to-right language, invisible marks keep Hebrew and Arabic values in their places.
template<class... A>
std::string Format(const Culture& culture, std::string_view pattern, const A&... values) {
    return FormatAll(culture, pattern, {FormatValue(values)...});
}
template<class... A>
std::string Format(std::string_view pattern, const A&... values) {
    return FormatAll(Culture::Invariant(), pattern, {FormatValue(values)...});
}

}
