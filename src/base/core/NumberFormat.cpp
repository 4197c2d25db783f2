/*
 * Formats numbers by way of DecimalDigits, so that rounding works on decimal digits instead of
 * binary fractions. FormatNumber picks General for an empty format, Standard for a letter with an
 * optional precision, and Custom for everything else, including what Standard refuses. Fixed
 * writes the digits of the standard formats, directly or through Surrounded and Scientific, while
 * Custom reads a section of its format into a Picture and draws the number into it. Numbers are
 * rounded before their sign is written, because rounding to zero drops it. FormatPrice is separate
 * and leaves the work to ICU.
 */
#include "base/core/NumberFormat.h"

#include <algorithm>
#include <charconv>
#include <cstdio>
#include <optional>
#include <unicode/numberformatter.h>
#include <vector>

namespace tolvex {

namespace {

constexpr int MostDecimals = 99;

// Removes leading zeros.
DecimalDigits Tidy(std::string digits, int point, bool negative, int significant) {
    // All zeros, or no digits, become a zero without a sign. Otherwise each removed zero lowers
    // the point: "05" with point 1 becomes "5" with point 0, and both are 0.5.
    const auto first = digits.find_first_not_of('0');
    if (first == std::string::npos) return {.significant = significant};
    digits.erase(0, first);
    return {std::move(digits), point - static_cast<int>(first), negative, significant};
}

DecimalDigits FromBinary(double number, int significant) {
    char text[40];
    // Scientific notation rounds to the wanted digits and gives the exponent at once: 1234.5 is
    // 1.23450000000000e+03 with 15 digits, which becomes "12345" with point 4.
    std::snprintf(text, sizeof(text), "%.*e", significant - 1, number < 0 ? -number : number);
    const std::string_view all = text;
    const auto exponent = all.find('e');
    int power = 0;
    const char* const digits = text + exponent + 1;
    // from_chars accepts a minus sign but no plus sign.
    std::from_chars(digits + (*digits == '+' ? 1 : 0), text + all.size(), power);
    std::string kept(all.substr(0, exponent));
    std::erase_if(kept, [](char c) { return c < '0' || c > '9'; });
    // For zero nothing is found, and npos + 1 is 0, so the whole text goes.
    kept.erase(kept.find_last_not_of('0') + 1);
    return Tidy(std::move(kept), power + 1, number < 0, significant);
}

// Tells whether a separator belongs before the last `placesLeft` digits. Sizes count from the
// point and the last one repeats: 3 and 2 give ends at 3, 5, 7 and so on. There must be at least
// one size, and the last must be above zero for the loop to end.
bool IsGroupEnd(int placesLeft, const std::vector<int>& sizes) {
    int end = 0;
    for (std::size_t i = 0; end < placesLeft; ++i)
        end += sizes[std::min(i, sizes.size() - 1)];
    return placesLeft > 0 && end == placesLeft;
}

// At least `least` digits before the point and `decimals` after it.
std::string Fixed(const Culture::Numbers& style, DecimalDigits number, int decimals, bool grouped, int least = 1) {
    // Must come before the sign is read: -0.001 with two decimals becomes 0 and loses its minus.
    number.Round(decimals);
    std::string text = number.negative ? style.negativeSign : "";
    for (int place = std::max(number.point, least) - 1; place >= 0; --place) {
        text += number.At(place);
        // `place` is also the number of digits still to come before the point: in 1234567, the 1
        // has place 6 and gets a separator if groups have three digits.
        if (grouped && IsGroupEnd(place, style.groupSizes)) text += style.groupSeparator;
    }
    if (decimals > 0) text += style.decimalSeparator;
    for (int place = 1; place <= decimals; ++place)
        text += number.At(-place);
    return text;
}

std::string Surrounded(const Culture::Numbers& style, DecimalDigits number, int decimals,
                       const Culture::Numbers::Affixes& affixes) {
    const std::string digits = Fixed(style, std::move(number), decimals, true);
    // Read from the finished text, since Fixed may have dropped the sign. It moves to the front:
    // -5 with "$" as prefix and two decimals is "-$5.00".
    const bool negative = digits.starts_with(style.negativeSign);
    return (negative ? style.negativeSign : "") + affixes.before +
           digits.substr(negative ? style.negativeSign.size() : 0) + affixes.after;
}

std::string Scientific(const Culture::Numbers& style, DecimalDigits number, int decimals, int exponentDigits) {
    const int exponent = number.digits.empty() ? 0 : number.point - 1;
    // Leaves one digit before the point: 1234.5 has point 4, so its exponent is 3.
    number.point -= exponent;
    number.Round(decimals);
    const bool carried = number.point > 1; // 9.99 became 10.0
    // After a carry the only digit is 1, so a lower point and a higher power keep the value: 9.996
    // with two decimals and three exponent digits is 1.00E+001.
    number.point = std::min(number.point, 1);
    const int power = exponent + (carried ? 1 : 0);
    std::string digits = std::to_string(power < 0 ? -power : power);
    digits.insert(0, static_cast<std::size_t>(std::max(0, exponentDigits - static_cast<int>(digits.size()))), '0');
    return Fixed(style, std::move(number), decimals, false) + "E" + (power < 0 ? "-" : "+") + digits;
}

std::string General(const Culture::Numbers& style, DecimalDigits number, std::optional<int> precision) {
    const int significant = precision && *precision > 0 ? *precision : number.significant;
    // Comes first, because a carry can change the notation: 999.9 with three digits becomes 1000,
    // whose point 4 exceeds 3, so it is written as 1E+03.
    number.Round(significant - number.point);
    // Stored trailing zeros count as decimals: a Decimal with magnitude 150 and scale 2 gives
    // 1.50.
    const int decimals = std::max(0, static_cast<int>(number.digits.size()) - number.point);
    // 0.0001 has point -3 and is written in full; 0.00001 has point -4 and becomes 1E-05.
    const bool tooLong = number.point > significant || number.point < -3;
    if (!tooLong || number.digits.empty()) return Fixed(style, std::move(number), decimals, false);
    const int shown = static_cast<int>(number.digits.find_last_not_of('0'));
    return Scientific(style, std::move(number), shown, 2);
}

// Gives nothing for an unknown letter or an unusable precision; the caller then reads the format
// as a custom one.
std::optional<std::string> Standard(const Culture::Numbers& style, DecimalDigits number, std::string_view format) {
    std::optional<int> precision;
    if (format.size() > 1) {
        int read = 0;
        const auto [end, error] = std::from_chars(format.data() + 1, format.data() + format.size(), read);
        if (error != std::errc() || end != format.data() + format.size() || read > MostDecimals || read < 0)
            return std::nullopt;
        precision = read;
    }
    switch (format[0]) {
    case 'n':
    case 'N':
        return Fixed(style, std::move(number), precision.value_or(style.decimals), true);
    case 'f':
    case 'F':
        return Fixed(style, std::move(number), precision.value_or(style.decimals), false);
    case 'd':
    case 'D':
        // Here the precision is the least number of digits, not of decimals: D5 writes 42 as
        // 00042.
        return Fixed(style, std::move(number), 0, false, precision.value_or(1));
    case 'p':
    case 'P':
        // Two places are a factor of 100. Zero must keep point 0, or its whole part would be
        // written as 00.
        if (!number.digits.empty()) number.point += 2;
        return Surrounded(style, std::move(number), precision.value_or(style.decimals), style.percent);
    case 'c':
    case 'C':
        return Surrounded(style, std::move(number), precision.value_or(style.currencyDecimals), style.currency);
    case 'e':
    case 'E':
        return Scientific(style, std::move(number), precision.value_or(6), 3);
    case 'g':
    case 'G':
    case 'r':
    case 'R':
        return General(style, std::move(number), precision);
    default:
        return std::nullopt;
    }
}

// A custom format with a symbol for each digit.
struct Picture {
    struct Part {
        char kind; // '0' and '#' for digits, '.' for the point, '"' for literal text
        std::string text;
    };
    std::vector<Part> parts;
    int before = 0;      // digits before the point
    int leastBefore = 0; // the number of them that are always shown
    int behind = 0;
    int leastBehind = 0;
    int shift = 0; // powers of ten
    bool grouped = false;
};

// What a comma means depends on what follows: before another digit symbol it turns on grouping,
// while before the point or the end each one divides by a thousand. So commas are counted until
// that is known: "#,##0" groups, and "0,," shows 12000000 as 12.
Picture ReadPicture(std::string_view section) {
    Picture picture;
    bool behindPoint = false;
    int commas = 0;
    const auto endCommas = [&] {
        if (commas > 0 && !behindPoint) picture.shift -= 3 * commas;
        commas = 0;
    };
    for (std::size_t i = 0; i < section.size(); ++i) {
        const char c = section[i];
        if (c == '0' || c == '#') {
            if (commas > 0 && !behindPoint) picture.grouped = true;
            commas = 0;
            int& places = behindPoint ? picture.behind : picture.before;
            ++places;
            if (behindPoint && c == '0') picture.leastBehind = places;
            // After the first 0 every further symbol counts too, so "0##" shows at least three
            // digits.
            if (!behindPoint && (c == '0' || picture.leastBefore > 0)) ++picture.leastBefore;
            picture.parts.push_back({c, {}});
        } else if (c == ',') {
            if (picture.before > 0) ++commas;
        } else if (c == '.') {
            if (behindPoint) continue;
            // Must run before `behindPoint` is set, or these commas would be ignored.
            endCommas();
            behindPoint = true;
            picture.parts.push_back({'.', {}});
        } else if (c == '\'' || c == '"') {
            // An unclosed quote takes the rest of the section.
            const auto end = std::min(section.find(c, i + 1), section.size());
            picture.parts.push_back({'"', std::string(section.substr(i + 1, end - i - 1))});
            i = end;
        } else if (c == '\\' && i + 1 < section.size()) {
            picture.parts.push_back({'"', std::string(1, section[++i])});
        } else {
            // Percent signs stay parts of their own, because Draw writes the culture's symbol for
            // them.
            if (c == '%') picture.shift += 2;
            picture.parts.push_back({c == '%' ? '%' : '"', std::string(1, c)});
        }
    }
    endCommas();
    return picture;
}

// Splits at semicolons that are neither quoted nor escaped. The result has at least one section,
// which may be empty.
std::vector<std::string_view> Sections(std::string_view format) {
    std::vector<std::string_view> sections;
    std::size_t start = 0;
    char quote = 0;
    for (std::size_t i = 0; i < format.size(); ++i) {
        const char c = format[i];
        if (quote) {
            if (c == quote) quote = 0;
        } else if (c == '\\') {
            ++i;
        } else if (c == '\'' || c == '"') {
            quote = c;
        } else if (c == ';') {
            sections.push_back(format.substr(start, i - start));
            start = i + 1;
        }
    }
    sections.push_back(format.substr(std::min(start, format.size())));
    return sections;
}

std::string Draw(const Culture::Numbers& style, const Picture& picture, const DecimalDigits& number) {
    std::string text;
    int place = picture.before;
    // The number has no trailing zeros here, so optional decimals appear only if needed: "0.0##"
    // shows 1.5 as 1.5 and 1 as 1.0.
    int shownBehind = std::max(picture.leastBehind, static_cast<int>(number.digits.size()) - number.point);
    shownBehind = std::min(shownBehind, picture.behind);
    const auto drawDigit = [&](int at) {
        text += number.At(at);
        if (picture.grouped && IsGroupEnd(at, style.groupSizes)) text += style.groupSeparator;
    };
    for (const auto& part : picture.parts) {
        if (part.kind == '"') {
            text += part.text;
        } else if (part.kind == '%') {
            text += style.percentSymbol;
        } else if (part.kind == '.') {
            // Without symbols before the point, the whole part is written here: ".00" shows 12.5
            // as 12.50, but 0.5 as .50.
            if (picture.before == 0)
                for (int at = number.point - 1; at >= 0; --at)
                    drawDigit(at);
            place = 0;
            if (shownBehind > 0) text += style.decimalSeparator;
        } else {
            // The first symbol also writes all digits before it.
            if (place == picture.before && place > 0)
                for (int at = number.point - 1; at >= place; --at)
                    drawDigit(at);
            --place;
            // Places beyond the number's own digits show only if a 0 symbol demands them: 7 is 007
            // with "000" but 7 with "###".
            if (place >= 0 && (place < number.point || place < picture.leastBefore)) drawDigit(place);
            if (place < 0 && -place <= shownBehind) text += number.At(place);
        }
    }
    return text;
}

std::string Custom(const Culture::Numbers& style, const DecimalDigits& number, std::string_view format) {
    const auto sections = Sections(format);
    const auto rounded = [&](const Picture& picture) {
        DecimalDigits shown = number;
        // Shifting comes before rounding, so that the decimals of the shown value count: 0.1234
        // with "0.0%" becomes 12.34 and then 12.3.
        if (!shown.digits.empty()) shown.point += picture.shift;
        shown.Round(picture.behind);
        // Zeros left at the end would count as wanted decimals in Draw.
        shown.digits.erase(shown.digits.find_last_not_of('0') + 1);
        return shown;
    };

    // The second section is for negative numbers and brings its own sign. If it is empty, the
    // first one serves, with the culture's sign.
    const bool ownNegative = number.negative && sections.size() > 1 && !sections[1].empty();
    Picture picture = ReadPicture(sections[ownNegative ? 1 : 0]);
    DecimalDigits shown = rounded(picture);
    // Tested after rounding, so 0.2 with "0;-0;none" is drawn as "none".
    if (shown.digits.empty() && sections.size() > 2 && !sections[2].empty()) {
        picture = ReadPicture(sections[2]);
        shown = rounded(picture);
    }
    return (shown.negative && !ownNegative ? style.negativeSign : "") + Draw(style, picture, shown);
}

bool IsStandard(std::string_view format) {
    const char c = format[0];
    return ((c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z')) &&
           std::ranges::all_of(format.substr(1), [](char digit) { return digit >= '0' && digit <= '9'; });
}

}

DecimalDigits DecimalDigits::Of(std::int64_t number) {
    // Negating as unsigned also works for the smallest value, which has no positive counterpart in
    // 64 bits.
    const auto size = number < 0 ? 0 - static_cast<std::uint64_t>(number) : static_cast<std::uint64_t>(number);
    DecimalDigits digits = Of(size);
    digits.negative = number < 0;
    return digits;
}

DecimalDigits DecimalDigits::Of(std::uint64_t number) {
    std::string digits = std::to_string(number);
    const int point = static_cast<int>(digits.size());
    return Tidy(std::move(digits), point, false, 20);
}

DecimalDigits DecimalDigits::Of(const Decimal& number) {
    std::string digits;
    // Digits come from the right, hence the insertion at the front. Zero leaves the text empty,
    // which Tidy accepts.
    for (Decimal::Magnitude rest = number.GetMagnitude(); rest > 0; rest /= 10)
        digits.insert(digits.begin(), static_cast<char>('0' + static_cast<int>(rest % 10)));
    const int point = static_cast<int>(digits.size()) - number.Scale();
    return Tidy(std::move(digits), point, number.IsNegative(), 29);
}

DecimalDigits DecimalDigits::Of(double finite) {
    // Fifteen digits hide binary noise: 0.1 + 0.2 gives 0.3.
    return FromBinary(finite, 15);
}

DecimalDigits DecimalDigits::Of(float finite) {
    return FromBinary(finite, 7);
}

// For 2.675 and two decimals, 3 digits are kept; the next one is 5, so 267 becomes 268. A negative
// count rounds before the point.
void DecimalDigits::Round(int decimals) {
    const int kept = point + decimals;
    if (kept >= static_cast<int>(digits.size())) return;
    const bool up = kept >= 0 && digits[static_cast<std::size_t>(kept)] >= '5';
    digits.resize(static_cast<std::size_t>(std::max(kept, 0)));
    if (up) {
        // A raised 9 becomes a trailing 0 and can go: 1.995 is cut to 199 and becomes "2". If only
        // nines were kept, a 1 moves in front: 99.9 becomes "1" with point 3.
        while (!digits.empty() && digits.back() == '9')
            digits.pop_back();
        if (digits.empty()) {
            digits = "1";
            ++point;
        } else {
            ++digits.back();
        }
    }
    if (digits.empty()) {
        point = 0;
        negative = false;
    }
}

char DecimalDigits::At(int place) const {
    // In 123.45 the point is 3, so place 0 is index 2 and place -1 is index 3. Places outside the
    // digits are zeros.
    const int index = point - 1 - place;
    return index >= 0 && index < static_cast<int>(digits.size()) ? digits[static_cast<std::size_t>(index)] : '0';
}

std::string FormatNumber(const Culture& culture, DecimalDigits number, std::string_view format) {
    const Culture::Numbers& style = culture.NumberFormat();
    if (format.empty()) return General(style, std::move(number), std::nullopt);
    if (IsStandard(format)) {
        // An unknown letter is literal text, as in custom formats.
        if (auto text = Standard(style, number, format)) return *std::move(text);
    }
    return Custom(style, number, format);
}

std::string FormatPrice(const Culture& culture, const Decimal& amount, const std::string& currency) {
    const icu::Locale locale(culture.Name().c_str(), nullptr, nullptr, "numbers=latn"); // digits from 0 to 9
    UErrorCode status = U_ZERO_ERROR;
    std::string text;
    // ICU takes the number of decimals from the currency, for example none for yen. The amount is
    // passed as text so that it never becomes a binary fraction.
    return icu::number::NumberFormatter::withLocale(locale)
        .unit(icu::CurrencyUnit(currency, status))
        .unitWidth(UNUM_UNIT_WIDTH_NARROW) // "$" rather than "US$"
        .formatDecimal(amount.ToText(), status)
        .toString(status)
        .findAndReplace(u"\u200F", u"") // the Arabic mark would turn "US$" into "$US"
        .toUTF8String(text);
}

}
