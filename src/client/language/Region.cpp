/*
 * Writes dates, numbers, amounts and percentages in the style of one culture. FormatOne produces
 * the culture's own text, and FilterText then replaces special characters. Methods that trim zeros
 * do so between these two steps, because they search for the culture's separator and percent
 * symbol, which filtering could alter.
 */
#include "client/language/Region.h"

#include "base/core/Text.h"

#include <cmath>
#include <stdexcept>

namespace tolvex {

namespace {

// Tab and form feed count as blanks here, but the line feed doesn't, so line breaks survive
// filtering.
constexpr std::u32string_view Blanks = U"\u00A0\u1680\u2000\u2001\u2002\u2003\u2005\u2006\u2007\f\t\u2008\u200A\u202F"
                                       U"\u205F\u3000\u2004\u2009";
constexpr char32_t ArabicPercentSign = U'\u066A';
constexpr char32_t ArabicLetterMark = U'\u061C';

// Region keeps the address of this culture and no copy, so the culture has to outlive it.
const Culture& CultureNamed(std::string_view name) {
    if (const Culture* culture = Culture::Find(name)) return *culture;
    throw std::invalid_argument("There is no culture \"" + std::string(name) + "\".");
}

std::string WithDecimals(char format, unsigned decimals) {
    return format + std::to_string(decimals);
}

// An empty part would be found at position 0 of every text, so it is ruled out first.
bool Contains(std::string_view text, std::string_view part) {
    return !part.empty() && text.find(part) != std::string_view::npos;
}

// Removes every repetition of the ending. Each text ends with an empty string, so without the
// first check an empty ending would loop forever.
void TrimEnd(std::string& text, std::string_view ending) {
    while (!ending.empty() && text.ends_with(ending))
        text.resize(text.size() - ending.size());
}

// Removes zeros at the end of the fraction. Without a separator there is no fraction: these zeros belong to the number.
void TrimFractionalZeros(std::string& text, std::string_view separator) {
    if (!Contains(text, separator)) return;
    // With "." as separator, "1,500.00" becomes "1,500." and then "1,500". The zeros must go
    // first, since the separator is at the end only after that.
    TrimEnd(text, "0");
    TrimEnd(text, separator);
}

// Cuts towards zero: 2.789 with 2 decimals becomes 278.9, then 278, then 2.78, and -2.789 becomes
// -2.78.
double CutOff(double number, unsigned decimals) {
    const double power = std::pow(10.0, decimals);
    return std::trunc(number * power) / power;
}

}

Region::Region(std::string_view regionCode) : cultureInfo(&CultureNamed(regionCode)) {}

std::string Region::FilterText(std::string text) {
    // A text of nothing but blanks is returned as it is, so its special spaces are not replaced.
    if (Text::IsBlank(text)) return text;
    std::string filtered;
    filtered.reserve(text.size());
    for (std::string_view rest = text; !rest.empty();) {
        // TakeCodePoint also removes the character from the front of `rest`, which is what ends
        // the loop.
        const char32_t letter = Text::TakeCodePoint(rest);
        if (letter == ArabicLetterMark) continue;
        if (letter == ArabicPercentSign)
            filtered += '%';
        else if (Blanks.find(letter) != std::u32string_view::npos)
            filtered += ' ';
        else
            Text::Append(filtered, letter);
    }
    return filtered;
}

std::string Region::Write(const FormatValue& value, std::string_view format) const {
    return FilterText(FormatOne(*cultureInfo, value, format));
}

std::string Region::LocalizeToShortDate(const DateTime& moment) const {
    return Write(moment, "d");
}

std::string Region::LocalizeToLongDate(const DateTime& moment) const {
    return Write(moment, "D");
}

std::string Region::LocalizeToShortTime(const DateTime& moment) const {
    return Write(moment, "t");
}

std::string Region::LocalizeToLongTime(const DateTime& moment) const {
    return Write(moment, "T");
}

std::string Region::LocalizeToShortDateTime(const DateTime& moment) const {
    return Write(moment, "g");
}

std::string Region::LocalizeToLongDateTime(const DateTime& moment) const {
    return Write(moment, "G");
}

std::string Region::LocalizeToCurrency(const AnyNumber& amount) const {
    return Write(amount, "C");
}

std::string Region::LocalizeToNumber(const AnyNumber& number) const {
    const auto& value = number.Get();
    if (std::holds_alternative<Decimal>(value)) return Write(number, "N");
    // What remains after this line is float or double. In a culture with two decimals and "." as
    // separator, 1234.5 is first written as "1,234.50" and then trimmed to "1,234.5".
    if (!std::holds_alternative<float>(value) && !std::holds_alternative<double>(value)) return Write(number, "N0");
    std::string text = FormatOne(*cultureInfo, number, "N");
    TrimFractionalZeros(text, cultureInfo->NumberFormat().decimalSeparator);
    return FilterText(std::move(text));
}

std::string Region::LocalizeToNumber(const AnyNumber& number, unsigned decimals, bool forceAdditionalZeros,
                                     bool round) const {
    const auto* const exact = std::get_if<double>(&number.Get());
    // The cut must come before formatting, which would round 2.789 to "2.79" instead of giving
    // "2.78". Numbers of other types are formatted as they are, even when `round` is false.
    std::string text = FormatOne(*cultureInfo, exact && !round ? AnyNumber(CutOff(*exact, decimals)) : number,
                                 WithDecimals('N', decimals));
    if (!forceAdditionalZeros) TrimFractionalZeros(text, cultureInfo->NumberFormat().decimalSeparator);
    return FilterText(std::move(text));
}

std::string Region::LocalizeToPercent(const AnyNumber& fraction) const {
    return Write(fraction, "P0");
}

std::string Region::LocalizeToPercent(const AnyNumber& fraction, unsigned decimals, bool forceAdditionalZeros) const {
    const Culture::Numbers& style = cultureInfo->NumberFormat();
    std::string text = FormatOne(*cultureInfo, fraction, WithDecimals('P', decimals));
    // Without a separator there is no fraction to trim, and zeros as in "50%" belong to the
    // number.
    if (forceAdditionalZeros || !Contains(text, style.decimalSeparator)) return FilterText(std::move(text));

    // A symbol at the end hides the zeros, so it is removed together with the space before it and
    // added again afterwards. For 0.125 with 2 decimals, "12.50 %" becomes "12.50", then "12.5"
    // and finally "12.5%", without the space.
    const bool symbolIsLast = text.ends_with(style.percentSymbol);
    TrimEnd(text, style.percentSymbol);
    text = Text::TrimEnd(text);
    TrimFractionalZeros(text, style.decimalSeparator);
    if (symbolIsLast) text += style.percentSymbol;
    return FilterText(std::move(text));
}

}
