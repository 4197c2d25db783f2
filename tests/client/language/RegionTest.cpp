/*
 * Compares the numbers, percentages, currencies, dates and times that a Region writes with
 * hand-written expectations for each language. A table drives the main test with one amount and
 * one moment for all languages, while smaller tests cover decimals, the cleaning of special
 * characters and unknown codes. The last test checks the names, fonts and text direction that a
 * Language derives from its code.
 */
#include "client/language/Language.h"

#include <gtest/gtest.h>
#include <stdexcept>

namespace tolvex {
namespace {

// Written by hand after the rules of each language; "|" separates the forms.
struct Writing {
    std::string code;
    std::string numbers;   // -1234567 | 1234.5 (double) | 1234.5 with two forced decimals
    std::string percents;  // 25.6 % without decimals | with one | 50 % with two decimals
    std::string currency;  // 1234.5
    std::string shortDate; // 7 May 2024
    std::string longDate;
    std::string shortTime; // 17:08:09
    std::string longTime;
};

// The two ways to write a percentage differ on purpose in some rows: German has "26 %" without
// decimals but "25,6%" with a given number of them. Japanese and Korean currencies have no
// decimals, so 1234.5 is rounded to 1,235. Thai dates count years in the Buddhist era, 543 ahead,
// which turns 2024 into 2567.
const Writing writings[] = {
    {"en-US", "-1,234,567|1,234.5|1,234.50", "26%|25.6%|50%", "$1,234.50", "5/7/2024", "Tuesday, May 7, 2024",
     "5:08 PM", "5:08:09 PM"},
    {"en-AU", "-1,234,567|1,234.5|1,234.50", "26%|25.6%|50%", "$1,234.50", "7/5/2024", "Tuesday, 7 May 2024", "5:08 pm",
     "5:08:09 pm"},
    {"pt-BR", "-1.234.567|1.234,5|1.234,50", "26%|25,6%|50%", "R$ 1.234,50", "07/05/2024",
     "terça-feira, 7 de maio de 2024", "17:08", "17:08:09"},
    {"ru", "-1 234 567|1 234,5|1 234,50", "26 %|25,6%|50%", "1 234,50 ₽", "07.05.2024", "вторник, 7 мая 2024 г.",
     "17:08", "17:08:09"},
    {"es", "-1.234.567|1.234,5|1.234,50", "26 %|25,6%|50%", "1.234,50 €", "7/5/2024", "martes, 7 de mayo de 2024",
     "17:08", "17:08:09"},
    {"tr", "-1.234.567|1.234,5|1.234,50", "%26|%25,6|%50", "₺1.234,50", "7.05.2024", "7 Mayıs 2024 Salı", "17:08",
     "17:08:09"},
    {"fr", "-1 234 567|1 234,5|1 234,50", "26 %|25,6%|50%", "1 234,50 €", "07/05/2024", "mardi 7 mai 2024", "17:08",
     "17:08:09"},
    {"de", "-1.234.567|1.234,5|1.234,50", "26 %|25,6%|50%", "1.234,50 €", "07.05.2024", "Dienstag, 7. Mai 2024",
     "17:08", "17:08:09"},
    {"it", "-1.234.567|1.234,5|1.234,50", "26%|25,6%|50%", "1.234,50 €", "07/05/2024", "martedì 7 maggio 2024", "17:08",
     "17:08:09"},
    {"ar-EG", "-1,234,567|1,234.5|1,234.50", "26%|25.6%|50%", "1,234.50 ج.م.", "7/5/2024", "الثلاثاء، 7 مايو 2024",
     "5:08 م", "5:08:09 م"},
    {"zh-CN", "-1,234,567|1,234.5|1,234.50", "26%|25.6%|50%", "¥1,234.50", "2024/5/7", "2024年5月7日星期二", "17:08",
     "17:08:09"},
    {"id", "-1.234.567|1.234,5|1.234,50", "26%|25,6%|50%", "Rp 1.234,50", "07/05/2024", "Selasa, 07 Mei 2024", "17.08",
     "17.08.09"},
    {"ja", "-1,234,567|1,234.5|1,234.50", "26%|25.6%|50%", "￥1,235", "2024/05/07", "2024年5月7日火曜日", "17:08",
     "17:08:09"},
    {"ko", "-1,234,567|1,234.5|1,234.50", "26%|25.6%|50%", "₩1,235", "2024. 5. 7.", "2024년 5월 7일 화요일",
     "오후 5:08", "오후 5:08:09"},
    {"th", "-1,234,567|1,234.5|1,234.50", "26%|25.6%|50%", "฿1,234.50", "7/5/2567", "วันอังคารที่ 7 พฤษภาคม พ.ศ. 2567",
     "17:08", "17:08:09"},
};

TEST(RegionTest, FormatsByTheRulesOfEachLanguage) {
    // Day and month differ and have one digit, so their order and any leading zeros show. The hour
    // is past noon, which separates 12-hour from 24-hour clocks.
    const DateTime moment = DateTime::Utc(2024, 5, 7, 17, 8, 9);
    for (const Writing& expected : writings) {
        SCOPED_TRACE(expected.code);
        const Region region(expected.code);
        // Covers an integer, a double and a float in one string. 1234.5 is exact in binary, so no
        // rounding noise can reach the result.
        EXPECT_EQ(region.LocalizeToNumber(-1234567) + "|" + region.LocalizeToNumber(1234.5) + "|" +
                      region.LocalizeToNumber(1234.5F, 2, true),
                  expected.numbers);
        // The last value allows two decimals without forcing them, so 0.5 gives "50%" and not
        // "50.00%".
        EXPECT_EQ(region.LocalizeToPercent(0.256) + "|" + region.LocalizeToPercent(0.256F, 1, false) + "|" +
                      region.LocalizeToPercent(0.5, 2, false),
                  expected.percents);
        EXPECT_EQ(region.LocalizeToCurrency(1234.5), expected.currency);
        EXPECT_EQ(region.LocalizeToShortDate(moment), expected.shortDate);
        EXPECT_EQ(region.LocalizeToLongDate(moment), expected.longDate);
        EXPECT_EQ(region.LocalizeToShortTime(moment), expected.shortTime);
        EXPECT_EQ(region.LocalizeToLongTime(moment), expected.longTime);
        EXPECT_EQ(region.LocalizeToShortDateTime(moment), expected.shortDate + " " + expected.shortTime);
        // The long form lengthens only the time; the date stays short.
        EXPECT_EQ(region.LocalizeToLongDateTime(moment), expected.shortDate + " " + expected.longTime);
    }
}

TEST(RegionTest, OmitsUnnecessaryZeros) {
    const Region region("en-US");
    // A Decimal remembers its written decimals, so 1234.50 keeps its zero where a double would
    // lose it. The dereference relies on the text being a valid number.
    const Decimal price = *Decimal::FromText("1234.50");
    // The third argument forces the decimals: 5 with two gives "5.00" if true and "5" if false.
    // The fourth chooses between rounding and cutting: 1.999 with two decimals becomes 2.00 and
    // then "2", or "1.99" if cut. Zeros before the decimal point must stay, so 100 without
    // decimals is still "100". The 8-bit value has to be written as a number, not as a character.
    const std::pair<std::string, std::string> cases[] = {
        {region.LocalizeToNumber(1234.0), "1,234"},
        {region.LocalizeToNumber(price), "1,234.50"},
        {region.LocalizeToNumber(std::uint8_t{5}, 2, false), "5"},
        {region.LocalizeToNumber(5, 2, true), "5.00"},
        {region.LocalizeToNumber(100, 0, false), "100"},
        {region.LocalizeToNumber(1.999, 2, false, false), "1.99"},
        {region.LocalizeToNumber(1.999, 2, false, true), "2"},
        {region.LocalizeToNumber(price, 1, false), "1,234.5"},
        {region.LocalizeToPercent(1.0, 2, true), "100.00%"},
        {Region("ja").LocalizeToNumber(100.0, 0, false), "100"},
        {Region("tr").LocalizeToPercent(1), "%100"},
    };
    for (const auto& [text, expected] : cases)
        EXPECT_EQ(text, expected);
}

TEST(RegionTest, UsesOnlyPlainSpacesAndPercentSigns) {
    // Both kinds of no-break space become plain spaces, the Arabic percent sign becomes "%", and
    // the invisible Arabic letter mark is dropped.
    EXPECT_EQ(Region::FilterText("1\u202F234\u00A0\u066A\u061C"), "1 234 %");
    // Text made only of no-break spaces is returned unchanged.
    EXPECT_EQ(Region::FilterText("\u00A0\u00A0"), "\u00A0\u00A0");
    // An unknown code throws, so callers have to choose a supported one beforehand.
    EXPECT_THROW(Region("xx-XX"), std::invalid_argument);
}

TEST(RegionTest, FindsLanguagesByAllTheirNames) {
    struct Names {
        std::string code, storageCode, locKitLocCode, displayLanguage;
        FontScript script;
        bool isRTL;
    };
    // The two English variants share their storage and LocKit codes and differ only in the code
    // and the displayed name, so neither shared code can identify the player's choice. The storage
    // code follows no single rule: "pt-BR" gives the region "BR", "fr" the language "FR", and
    // "ar-EG" keeps both parts.
    const Names cases[] = {
        {"en-US", "EN", "en", "English (Imperial)", FontScript::Latin, false},
        {"en-AU", "EN", "en", "English (Metric)", FontScript::Latin, false},
        {"pt-BR", "BR", "pt-BR", "português (Brasil)", FontScript::Latin, false},
        {"ru", "RU", "ru", "русский", FontScript::Cyrillic, false},
        {"fr", "FR", "fr-FR", "français", FontScript::Latin, false},
        {"ar-EG", "AR-EG", "ar", "العربية )مصر(", FontScript::Arabic, true},
        {"zh-CN", "CN", "zh-CN", "中文（中国）", FontScript::ChineseSimplified, false},
        {"ja", "JA", "ja", "日本語", FontScript::Japanese, false},
        {"sv-SE", "SV", "sv-SE", "svenska (Sverige)", FontScript::Latin, false},
    };
    for (const Names& expected : cases) {
        SCOPED_TRACE(expected.code);
        const Language language(expected.code);
        EXPECT_EQ(language.storageCode, expected.storageCode);
        EXPECT_EQ(language.locKitLocCode, expected.locKitLocCode);
        EXPECT_EQ(language.displayLanguage, expected.displayLanguage);
        // The font collection is dereferenced without a check, so each language listed above must
        // have one.
        EXPECT_EQ(language.fontCollection->fontScript, expected.script);
        EXPECT_EQ(language.isRTL, expected.isRTL);
    }
}

}
}
