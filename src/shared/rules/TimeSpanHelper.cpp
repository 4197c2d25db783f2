/*
 * Reads durations in two formats, told apart by a colon: the clock format goes to TimeSpan, the
 * compact one is read here. Parse is lenient and skips what it can't use in a compact text, while
 * IsExact walks through the same text strictly and reports whether anything would be skipped.
 */
#include "shared/rules/TimeSpanHelper.h"

#include "base/core/Errors.h"
#include "base/core/Seconds.h"

#include <array>
#include <string>

namespace tolvex {

namespace {

struct Unit {
    char letter;
    std::int64_t seconds;
};
constexpr std::array<Unit, 4> units{{{'s', 1}, {'m', minute}, {'h', hour}, {'d', day}}};

bool IsDigit(char c) {
    return c >= '0' && c <= '9';
}

// Looks for the first occurrence of the letter that has digits directly before it, so "m5m" gives
// 5. Returns 0 if there is none.
std::int64_t FirstCount(std::string_view text, char letter) {
    for (std::size_t end = text.find(letter); end != std::string_view::npos; end = text.find(letter, end + 1)) {
        std::size_t begin = end;
        // Reads backwards from the letter. The limit of three digits turns "1234m" into 234 and
        // keeps the number within the range of stoi.
        while (begin > 0 && end - begin < 3 && IsDigit(text[begin - 1]))
            --begin;
        if (begin != end) return std::stoi(std::string(text.substr(begin, end - begin)));
    }
    return 0;
}

}

TimeSpan TimeSpanHelper::Parse(std::string_view text) {
    if (text.find(':') != std::string_view::npos) {
        if (const auto span = TimeSpan::FromText(text)) return *span;
        throw FormatError("Not a valid duration: " + std::string(text));
    }
    const bool negative = text.starts_with('-');
    // The sign applies to the whole sum: "-1d12h" is minus 36 hours.
    if (negative) text.remove_prefix(1);
    std::int64_t seconds = 0;
    for (const Unit& unit : units)
        seconds += FirstCount(text, unit.letter) * unit.seconds;
    return {(negative ? -seconds : seconds) * TimeSpan::TicksPerSecond};
}

bool TimeSpanHelper::IsExact(std::string_view text) {
    if (text.find(':') != std::string_view::npos) return TimeSpan::FromText(text).has_value();
    if (text.starts_with('-')) text.remove_prefix(1);
    std::string seen;
    std::size_t digits = 0;
    for (const char c : text) {
        if (IsDigit(c)) {
            ++digits;
            continue;
        }
        const bool isUnit = std::string_view("smhd").find(c) != std::string_view::npos;
        if (!isUnit || digits == 0 || digits > 3 || seen.find(c) != std::string::npos) return false;
        seen += c;
        digits = 0;
    }
    // Digits left over at the end have no unit, as in "5m3". Without any unit, as in "" or "-",
    // there is no duration either.
    return digits == 0 && !seen.empty();
}

}
