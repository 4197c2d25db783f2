/*
 * Fills patterns with values. FormatAll asks NextPlace for one placeholder after another;
 * NextPlace copies the text between them and lets TakePlace parse each opening brace. FormatOne
 * then has Writer choose the text by the type held in the value, and Padded adds the blanks.
 * CountPlaces runs the same parser, so it agrees with FormatAll on what a placeholder is.
 * Malformed placeholders count as ordinary text and raise no error.
 */
#include "base/core/Format.h"

#include "base/core/DateFormat.h"
#include "base/core/NumberFormat.h"
#include "base/core/Text.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <unicode/uchar.h>

namespace tolvex {

namespace {

// Needs a format that starts with "x" or "X". The digits after it give the least width: 255 with
// "x8" becomes "000000ff". A bare "x" leaves the width at 1.
std::string Hexadecimal(std::uint64_t number, std::string_view format) {
    int width = 1;
    std::from_chars(format.data() + 1, format.data() + format.size(), width);
    char text[80];
    std::snprintf(text, sizeof(text), format[0] == 'X' ? "%0*llX" : "%0*llx", std::min(width, 64),
                  static_cast<unsigned long long>(number));
    return text;
}

// In left-to-right languages, a Hebrew or Arabic name would turn the sentence around it, so that a score of 4 - 0 reads
// as 0 - 4. Invisible marks prevent that.
std::string Isolated(const Culture& culture, std::string text) {
    const auto runsLeft = [](char32_t letter) {
        const UCharDirection direction = u_charDirection(static_cast<UChar32>(letter));
        return direction == U_RIGHT_TO_LEFT || direction == U_RIGHT_TO_LEFT_ARABIC;
    };
    // A culture with an empty name gets no marks, so its output contains just the characters of
    // the value.
    const bool isForPlayers = !culture.Name().empty();
    if (!isForPlayers || culture.IsRightToLeft() || std::ranges::none_of(Text::CodePoints(text), runsLeft)) return text;
    // The first mark opens an isolate that takes its direction from its own first strong letter,
    // and the second closes it, so the text around it keeps its order.
    return "\u2068" + text + "\u2069";
}

// The visitor for FormatValue::Any. It refers to the culture and format without copying them, so
// it may only live as long as they do.
struct Writer {
    const Culture& culture;
    std::string_view format;

    std::string operator()(std::monostate) const { return {}; }
    // A bool also satisfies std::integral, but a plain function wins over a template, so true
    // gives "True" and not "1".
    std::string operator()(bool value) const { return value ? "True" : "False"; }
    std::string operator()(std::string_view text) const {
        return Isolated(culture, format == "l" ? culture.ToLower(text) : std::string(text));
    }
    std::string operator()(const DateTime& moment) const { return FormatMoment(culture, moment, format); }
    std::string operator()(const TimeSpan& span) const { return FormatSpan(culture, span, format); }
    std::string operator()(const FormatValue::Named& member) const {
        // "d" gives the number behind a name: HashingAlgorithm::SHA256 becomes "3".
        return format == "D" || format == "d" ? std::to_string(member.value)
                                              : Enumeration::Name(*member.names, member.value);
    }
    std::string operator()(const Decimal& number) const {
        // Without a format, a decimal shows as many digits as its scale, so a scale of 2 means
        // "F2". The string needs a name here because the view in the next line points into it.
        const std::string whole = "F" + std::to_string(number.Scale());
        return FormatNumber(culture, DecimalDigits::Of(number), format.empty() ? std::string_view(whole) : format);
    }
    template<std::integral T>
    std::string operator()(T number) const {
        // Signed numbers arrive here as 64 bits, so -1 with "x" gives sixteen times "f".
        if (format.starts_with('x') || format.starts_with('X'))
            return Hexadecimal(static_cast<std::uint64_t>(number), format);
        return FormatNumber(culture, DecimalDigits::Of(number), format);
    }
    template<std::floating_point T>
    std::string operator()(T number) const {
        // NaN and infinity have no digits, so they must be handled before DecimalDigits.
        if (std::isnan(number)) return "NaN";
        if (std::isinf(number)) return number < 0 ? culture.NumberFormat().negativeSign + "Infinity" : "Infinity";
        return FormatNumber(culture, DecimalDigits::Of(number), format);
    }
};

// "{index,width:format}".
struct Place {
    // The placeholder with its braces, as a view into the pattern; FormatAll writes it back if the
    // index has no value.
    std::string_view whole;
    std::size_t index = 0;
    int width = 0; // negative: left-aligned
    std::string format;
};

// Leaves the text untouched on failure. Blanks and plus signs aren't skipped, numbers too large
// for T fail, and an unsigned T accepts no minus, so "{-1}" is no placeholder.
template<class T>
bool TakeNumber(std::string_view& text, T& number) {
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc()) return false;
    text.remove_prefix(static_cast<std::size_t>(end - text.data()));
    return true;
}

// Parses the placeholder at the start of the text and removes it.
std::optional<Place> TakePlace(std::string_view& text) {
    constexpr int Widest = 1000;
    Place place;
    std::string_view rest = text.substr(1);
    if (!TakeNumber(rest, place.index)) return std::nullopt;
    if (rest.starts_with(',')) {
        rest = Text::TrimStart(rest.substr(1));
        // The limit keeps a faulty pattern from asking for huge amounts of padding.
        if (!TakeNumber(rest, place.width) || place.width > Widest || place.width < -Widest) return std::nullopt;
    }
    if (rest.starts_with(':')) {
        // The format ends at the first "}", so it can't contain one itself.
        const auto end = rest.find('}');
        if (end == std::string_view::npos) return std::nullopt;
        place.format = rest.substr(1, end - 1);
        rest.remove_prefix(end);
    }
    if (!rest.starts_with('}')) return std::nullopt;
    rest.remove_prefix(1);
    place.whole = text.substr(0, text.size() - rest.size());
    text = rest;
    return place;
}

// Removes the next placeholder from the pattern, and returns the text before it in `before`.
std::optional<Place> NextPlace(std::string_view& pattern, std::string& before) {
    while (!pattern.empty()) {
        const auto brace = std::min(pattern.find_first_of("{}"), pattern.size());
        before += pattern.substr(0, brace);
        pattern.remove_prefix(brace);
        if (pattern.empty()) break;

        const char c = pattern[0];
        const bool doubled = pattern.substr(1).starts_with(c);
        if (c == '{' && !doubled)
            if (auto place = TakePlace(pattern)) return place;
        // Reached by doubled braces, single ones and malformed placeholders. "{{0}}" becomes
        // "{0}", as each pair gives one brace; of "{x}" only the "{" is taken here, and the scan
        // goes on behind it.
        before += c;
        pattern.remove_prefix(doubled ? 2 : 1);
    }
    // By now `before` also holds the text after the last placeholder, so callers have nothing left
    // to append.
    return std::nullopt;
}

std::string Padded(std::string text, int width) {
    const auto length = static_cast<int>(Text::Length(text));
    // A text longer than the width isn't cut. "ab" gets three blanks in front for a width of 5,
    // and three behind it for -5.
    const std::string blanks(static_cast<std::size_t>(std::max(0, std::abs(width) - length)), ' ');
    return width < 0 ? text + blanks : blanks + text;
}

}

std::string FormatOne(const Culture& culture, const FormatValue& value, std::string_view format) {
    return std::visit(Writer{culture, format}, value.Get());
}

std::string FormatAll(const Culture& culture, std::string_view pattern, std::span<const FormatValue> values) {
    std::string text;
    while (const auto place = NextPlace(pattern, text)) {
        if (place->index < values.size())
            text += Padded(FormatOne(culture, values[place->index], place->format), place->width);
        else
            text += place->whole;
    }
    return text;
}

std::size_t CountPlaces(std::string_view pattern) {
    std::string ignored;
    std::size_t count = 0;
    while (const auto place = NextPlace(pattern, ignored))
        count = std::max(count, place->index + 1);
    return count;
}

}
