/*
 * Compares formatted text with literal expectations for numbers, other kinds of values, malformed
 * patterns, cultures and prices. Most tests build a table of cases, where the formatting happens
 * while the array is initialised, and then loop over it to compare. An exception from one case
 * therefore ends its whole test before the first comparison. Calls without a culture show the
 * invariant format, and calls with one show what the culture changes.
 */
#include "base/core/Format.h"
#include "base/core/NumberFormat.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

// Only 0 and 1 have names, which leaves 9 as a value that must be written as a number.
ENUMERATION(Corner, std::uint8_t, Red = 0, Blue = 1);

struct Case {
    std::string text;
    std::string expected;
};

TEST(FormatTest, FormatsNumbers) {
    // Halves round away from zero: 0.25 gives 0.3 and 2.5 gives 3. The double nearest to 1.005
    // lies slightly below it, yet 1.01 is expected, so rounding follows the decimal digits. A
    // negative number that rounds to zero loses its sign. Integers are widened to 64 bits, which
    // is why -1 has sixteen hexadecimal digits.
    const Case cases[] = {
        {Format("{0}", 1234567), "1234567"},
        {Format("{0}", -5), "-5"},
        {Format("{0}", 84.0F), "84"},
        {Format("{0}", 0.1F), "0.1"},
        {Format("{0}", 0.1), "0.1"},
        {Format("{0}", 1.0 / 3), "0.333333333333333"},
        {Format("{0}", 1e15), "1E+15"},
        {Format("{0}", 0.00001), "1E-05"},
        {Format("{0}", 0.0001), "0.0001"},
        {Format("{0}", 100.0), "100"},
        {Format("{0:n2}", 1234567.891), "1,234,567.89"},
        {Format("{0:N0}", 999.5), "1,000"},
        {Format("{0:F1}", 0.25), "0.3"},
        {Format("{0:F2}", 1.005), "1.01"},
        {Format("{0:F2}", -0.001), "0.00"},
        {Format("{0:F0}", 2.5), "3"},
        {Format("{0:D3}", 7), "007"},
        {Format("{0:D3}", -7), "-007"},
        {Format("{0:X4}", 255), "00FF"},
        {Format("{0:x}", -1), "ffffffffffffffff"},
        {Format("{0:P0}", 0.25), "25 %"},
        {Format("{0:E2}", 9.999e20), "1.00E+021"},
        {Format("{0:00}", 7), "07"},
        {Format("{0:00}", 123), "123"},
        {Format("{0:0.0}", 1.25), "1.3"},
        {Format("{0:.00}", 0.5), ".50"},
        {Format("{0:.00}", 12.5), "12.50"},
        {Format("{0:0.###}", 1.5), "1.5"},
        {Format("{0:0.###}", 2.0), "2"},
        {Format("{0:#,##0}", 1234567), "1,234,567"},
        {Format("{0:#,##0}", 0), "0"},
        {Format("{0:#}", 0), ""},
        {Format("{0:0%}", 0.256), "26%"},
        {Format("{0:+0;-0;none}", 5), "+5"},
        {Format("{0:+0;-0;none}", -5), "-5"},
        {Format("{0:+0;-0;none}", 0), "none"},
        {Format("{0}", *Decimal::FromText("12.50")), "12.50"},
        {Format("{0:N1}", *Decimal::FromText("1234.25")), "1,234.3"},
        {Format("{0}", std::numeric_limits<std::int64_t>::min()), "-9223372036854775808"},
        {Format("{0}", std::numeric_limits<std::uint64_t>::max()), "18446744073709551615"},
        {Format("{0}", std::numeric_limits<double>::quiet_NaN()), "NaN"},
    };
    for (const auto& [text, expected] : cases)
        EXPECT_EQ(text, expected);
}

TEST(FormatTest, FormatsEveryKindOfValue) {
    const DateTime moment = DateTime::Utc(2024, 3, 5, 17, 8, 9);
    const std::optional<int> none;
    // 3725 seconds are 1 hour, 2 minutes and 5 seconds; the pattern names no hours, so they are
    // dropped and 02:05 remains. An empty optional becomes empty text.
    const Case cases[] = {
        {Format("{0} {1}", true, false), "True False"},
        {Format("{0} {1}", Corner::Blue, static_cast<Corner>(9)), "Blue 9"},
        {Format("{0:D}", Corner::Blue), "1"},
        {Format("[{0}]", none), "[]"},
        {Format("{0}", std::optional(3)), "3"},
        {Format("{0}{1}", std::string("a"), 'b'), "ab"},
        {Format("{0}", moment), "2024-03-05T17:08:09Z"},
        {Format("{0:yyyy-MM-dd HH:mm:ss}", moment), "2024-03-05 17:08:09"},
        {Format("{0:mm:ss}", TimeSpan::FromSeconds(3725)), "02:05"},
    };
    for (const auto& [text, expected] : cases)
        EXPECT_EQ(text, expected);
}

TEST(FormatTest, NeverFailsForAnyPattern) {
    // Placeholders that can't be filled are copied as they stand. Widths count characters and not
    // bytes: "né" takes three bytes in UTF-8 but gets two spaces to reach 4. An inserted value
    // isn't searched for placeholders again, so the text "{0}" survives as a value.
    const Case cases[] = {
        {Format("{{{0}}}", 1), "{1}"},
        {Format("{1}", 1), "{1}"},
        {Format("{0", 1), "{0"},
        {Format("{x} }", 1), "{x} }"},
        {Format("{0,4}|{0,-4}|", "né"), "  né|né  |"},
        {Format("{0,999999999}", 1), "{0,999999999}"},
        {Format("{0:q}", 1), "q"},
        {Format("{99999999999999999999}", 1), "{99999999999999999999}"},
        {Format("plain"), "plain"},
        {Format("{0} {0}", "{0}"), "{0} {0}"},
    };
    for (const auto& [text, expected] : cases)
        EXPECT_EQ(text, expected);
}

TEST(FormatTest, CountsTheValuesOfAPattern) {
    // The count is the highest index plus one, so {2:n0} gives 3 although no {1} occurs. The
    // doubled braces around 5 are literal text, and x is no index.
    EXPECT_EQ(CountPlaces("{0} of {2:n0}, {{5}} and {x}"), 3U);
    EXPECT_EQ(CountPlaces("plain"), 0U);
}

TEST(FormatTest, UsesTheFormatsOfTheCulture) {
    const Culture& german = *Culture::Find("de");
    const Culture& french = *Culture::Find("fr");
    const Culture& arabic = *Culture::Find("ar-EG");
    const DateTime moment = DateTime::Utc(2024, 3, 5, 17, 8, 9);
    // Separators, grouping and names come from the culture, even for custom patterns such as
    // "#,##0.0". Indian grouping takes three digits and then pairs, which turns 12345678 into
    // 1,23,45,678. The escapes stand for no-break spaces that would look like ordinary ones here.
    const Case cases[] = {
        {Format(german, "{0:n2}", -1234567.5), "-1.234.567,50"},
        {Format(german, "{0:#,##0.0}", 1234.56), "1.234,6"},
        {Format(german, "{0}", 1.5), "1,5"},
        {Format(french, "{0:n0}", 1234567), "1\u202F234\u202F567"},
        {Format(*Culture::Find("en-IN"), "{0:n0}", 12345678), "1,23,45,678"},
        {Format(*Culture::Find("en-US"), "{0:C}", -1234.5), "-$1,234.50"},
        {Format(arabic, "{0:n1}", 1234.5), "1,234.5"},
        {Format(*Culture::Find("es"), "{0:C}", 1234.5), "1.234,50\u00A0€"},
        {Format(german, "{0:d}", moment), "05.03.2024"},
        {Format(german, "{0:G}", moment), "05.03.2024 17:08:09"},
        {Format(*Culture::Find("en-US"), "{0:d}", moment), "3/5/2024"},
        {Format(german, "{0:dddd, d. MMMM}", moment), "Dienstag, 5. März"},
        {Format(french, "{0} en {1:l}", "Zoé", "Poids Élevé"), "Zoé en poids élevé"},
    };
    for (const auto& [text, expected] : cases)
        EXPECT_EQ(text, expected);
}

TEST(FormatTest, WritesPricesOfAnyCurrency) {
    // The culture decides separators and the place of the symbol, the currency decides the number
    // of decimals: in German, dollars get two and yen none.
    const Case cases[] = {
        {FormatPrice(*Culture::Find("en-US"), Decimal(9.99), "USD"), "$9.99"},
        {FormatPrice(*Culture::Find("de"), Decimal(1209.9), "USD"), "1.209,90\u00A0$"},
        {FormatPrice(*Culture::Find("de"), Decimal(990), "JPY"), "990\u00A0¥"},
        {FormatPrice(*Culture::Find("ar-EG"), Decimal(9.99), "USD"), "9.99\u00A0US$"},
        {FormatPrice(Culture::Invariant(), Decimal(9.99), "USD"), "$\u00A09.99"},
    };
    for (const auto& [text, expected] : cases)
        EXPECT_EQ(text, expected);
}

}
}
