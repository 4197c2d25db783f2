/*
 * Checks the helpers for texts, numbers, enumerations, collections, JSON, errors and type names.
 * Most cases sit at the edges: empty input, ties, values out of range and missing keys. Many of
 * the helpers answer bad input with a default, others throw, and the tests fix which does what, so
 * callers can rely on it.
 */
#include "base/core/Collections.h"
#include "base/core/EnumExtensions.h"
#include "base/core/Errors.h"
#include "base/core/ExtensionMethods.h"
#include "base/core/NumberExtensions.h"
#include "base/core/OrderedMap.h"
#include "base/core/StringExtensions.h"
#include "base/core/TypeName.h"

#include <gmock/gmock.h>
#include <map>

namespace tolvex {

// The values are out of order and one is an alias, so that stepping by value differs from stepping
// by declaration.
ENUMERATION(Quality, std::int8_t, Low = 10, High = 30, Middle = 20, Best = High);

struct Outer {
    template<class T>
    struct Inner {};
};

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

TEST(StringExtensionsTest, RemovesEmptyLines) {
    // The ends are trimmed, even of a no-break space, but a line inside that holds a space stays.
    const std::pair<const char*, const char*> cases[] = {
        {"", ""}, {" \r\n ", ""}, {"a\r\n\r\nb", "a\nb"}, {"a\n \nb\n", "a\n \nb"}, {"\u00A0a", "a"}};
    for (const auto& [text, expected] : cases)
        EXPECT_EQ(StringExtension::RemoveEmptyLines(text), expected);
}

TEST(StringExtensionsTest, SplitsLongTextsIntoMarkedPieces) {
    // The marks count toward the limit: 1021 + 3, then 3 + 1018 + 3, and 3 + 461 for the rest;
    // 1021 + 1018 + 461 = 2500.
    const auto pieces = StringExtensions::ToSubstrings(std::string(2500, 'x'), 1024, "...", "...");
    ASSERT_EQ(pieces.size(), 3);
    EXPECT_EQ(pieces[0], std::string(1021, 'x') + "...");
    EXPECT_EQ(pieces[1], "..." + std::string(1018, 'x') + "...");
    EXPECT_EQ(pieces[2], "..." + std::string(461, 'x'));

    // Lengths are in characters, not bytes: these letters take two bytes each in UTF-8.
    EXPECT_THAT(StringExtensions::ToSubstrings("äöüß", 3), ElementsAre("äöü", "ß"));
    // A text that just fits gets no marks.
    EXPECT_THAT(StringExtensions::ToSubstrings("0123456789", 10, "...", "..."), ElementsAre("0123456789"));
    EXPECT_THAT(StringExtensions::ToSubstrings(" ", 1), IsEmpty());
    // Two marks need 6 characters, more than the limit of 4.
    EXPECT_THROW(StringExtensions::ToSubstrings("0123456789", 4, "...", "..."), OutOfRangeError);
    // 999 pieces are accepted, 1000 are refused.
    EXPECT_EQ(StringExtensions::ToSubstrings(std::string(999, 'x'), 1).size(), 999);
    EXPECT_THROW(StringExtensions::ToSubstrings(std::string(1000, 'x'), 1), InvalidOperationError);
}

TEST(StringExtensionsTest, TrimsAndSplits) {
    EXPECT_EQ(StringExtensions::TrimEnd("12..", "."), "12");
    EXPECT_EQ(StringExtensions::TrimStart("ababc", "ab"), "c");
    EXPECT_EQ(StringExtensions::Trim("abcab", "ab"), "c");
    EXPECT_EQ(StringExtensions::Trim("abc", ""), "abc");
    // Each kind of line break splits, and an empty line inside stays, but the break at the end
    // adds none.
    EXPECT_THAT(StringExtensions::SplitToLines("a\r\n\nb\rc\n"), ElementsAre("a", "", "b", "c"));
    EXPECT_THAT(StringExtensions::SplitToLines(""), IsEmpty());
    // A space before a number is allowed; an empty item, as below, is not.
    EXPECT_THAT(StringExtensions::SplitToArray<std::int16_t>("1,-2, 3", ','), ElementsAre(1, -2, 3));
    EXPECT_THAT(StringExtensions::SplitToArray<Quality>("Low,Best", ','), ElementsAre(Quality::Low, Quality::High));
    EXPECT_THROW(StringExtensions::SplitToArray<int>("1,,2", ','), FormatError);
}

TEST(NumberExtensionsTest, RoundsForDisplay) {
    const double infinity = std::numeric_limits<double>::infinity();
    // Ties go to the even number, so 1.5 and 2.5 both give 2, but small positive values give at
    // least 1. Negative values and NAN give 0, and too large ones stop at the maximum, except that
    // infinity gives 1.
    const std::pair<double, int> cases[] = {
        {0, 0},       {-3.7, 0}, {0.2, 1}, {0.5, 1}, {1.5, 2}, {2.5, 2}, {2.6, 3}, {NAN, 0}, {3e9, 2'147'483'647},
        {infinity, 1}};
    for (const auto& [value, expected] : cases)
        EXPECT_EQ(DoubleExt::CustomRound(value), expected) << value;
}

TEST(NumberExtensionsTest, ConvertsValuesThatAreOutOfRange) {
    using Limits = std::numeric_limits<std::int32_t>;
    EXPECT_EQ(Numbers::ToInt32(-2.9), -2);
    // The fraction is cut off first, so this still fits. One half more does not, and gives the
    // minimum although the value is positive.
    EXPECT_EQ(Numbers::ToInt32(2147483647.5), Limits::max());
    EXPECT_EQ(Numbers::ToInt32(2147483648.0), Limits::min());
    EXPECT_EQ(Numbers::ToInt32(-2147483648.9), Limits::min());
    EXPECT_EQ(Numbers::ToInt32(NAN), Limits::min());
    // Unlike ToInt32, this stops at the nearest limit.
    EXPECT_EQ(Numbers::Saturate<std::int32_t>(1e10F), Limits::max());
    EXPECT_EQ(Numbers::Saturate<std::uint8_t>(-5), 0);
    // 0.125 is exact in binary, so this is a true tie and goes to the even digit.
    EXPECT_EQ(Numbers::RoundHalfToEven(0.125, 2), 0.12);
    EXPECT_EQ(Utils::RoundToNNumbers(123456, 3), 123000);
    // Digits after the first n become zeros without rounding up: 999 gives 990, not 1000. With n =
    // 0 the number stays as it is.
    EXPECT_EQ(Utils::RoundToNNumbers(999, 2), 990);
    EXPECT_EQ(Utils::RoundToNNumbers(100, 2), 100);
    EXPECT_EQ(Utils::RoundToNNumbers(101, 2), 100);
    EXPECT_EQ(Utils::RoundToNNumbers(-20, 1), -20);
    EXPECT_EQ(Utils::RoundToNNumbers(20, 0), 20);
}

TEST(NumberExtensionsTest, FormatsAndChecksNumbers) {
    EXPECT_EQ(IntExt::ToRoman(1994), "MCMXCIV");
    // Numbers without a Roman form give an empty text; joined, the three prove it at once.
    EXPECT_EQ(IntExt::ToRoman(0) + IntExt::ToRoman(-5) + IntExt::ToRoman(4000), "");
    EXPECT_EQ(ToDigitsString(-5, true), "-5");
    // Negative numbers need the second argument.
    EXPECT_THROW(ToDigitsString(std::int8_t{-5}), InvalidOperationError);
    // The range has a small tolerance: the float just above 1 still counts as inside.
    EXPECT_TRUE(FloatExtensions::InRange(1.0000001F, 0, 1));
    EXPECT_FALSE(FloatExtensions::InRange(1.00001F, 0, 1));
}

TEST(EnumExtensionsTest, StepsThroughTheValuesInOrder) {
    // Steps go by value, 10, 20, 30, and stop at both ends. A value that is not listed, such as 5,
    // moves to the next one above it.
    EXPECT_EQ(EnumExtensions::NextEnum(Quality::Low), Quality::Middle);
    EXPECT_EQ(EnumExtensions::NextEnum(Quality::High), Quality::High);
    EXPECT_EQ(EnumExtensions::NextEnum(Quality{5}), Quality::Low);
    EXPECT_EQ(EnumExtensions::PreviousEnum(Quality::High), Quality::Middle);
    EXPECT_EQ(EnumExtensions::PreviousEnum(Quality::Low), Quality::Low);

    Quality quality = Quality::Low;
    EXPECT_FALSE(EnumExtensions::TryParse("  ", quality));
    // A failed attempt overwrites the old value with 0.
    EXPECT_EQ(quality, Quality{0});
    EXPECT_FALSE(EnumExtensions::TryParse("high", quality));
    // The third argument ignores case.
    EXPECT_TRUE(EnumExtensions::TryParse("high", quality, true));
    EXPECT_EQ(quality, Quality::High);
}

TEST(CollectionsTest, StoresAndFindsValues) {
    OrderedMap<std::uint8_t, int> map;
    // The key 0 is refused, and the map stays without it.
    EXPECT_FALSE(DictionaryExtensions::AddOrUpdateValue(map, 0, 1));
    EXPECT_TRUE(DictionaryExtensions::AddOrUpdateValue(map, 5, 1));
    EXPECT_TRUE(DictionaryExtensions::AddOrUpdateValue(map, 5, 2));
    EXPECT_THAT(map, ElementsAre(std::pair(5, 2)));

    std::vector<std::string> slots{"a", "", "b"};
    // Fills the first empty slot; when none is left, the next value goes to the end.
    ListExtensions::AddWhereDefaultOrLast<std::string>(slots, "c");
    ListExtensions::AddWhereDefaultOrLast<std::string>(slots, "d");
    EXPECT_THAT(slots, ElementsAre("a", "c", "b", "d"));

    const std::vector<std::pair<int, char>> keys{{3, 'a'}, {7, 'b'}, {7, 'c'}, {3, 'd'}};
    // Among equals the first wins: 'b' and 'c' share 7, 'a' and 'd' share 3.
    EXPECT_EQ(EnumerableExtensions::MaxObject(keys, &std::pair<int, char>::first).second, 'b');
    EXPECT_EQ(EnumerableExtensions::MinObject(keys, &std::pair<int, char>::first).second, 'a');
    EXPECT_THROW(EnumerableExtensions::MinObject(std::vector<int>{}, std::identity()), InvalidOperationError);
}

TEST(CollectionsTest, PicksRandomElements) {
    // A single entry makes the random choice predictable. Asking for 3 keys repeats it, so keys
    // are drawn with replacement.
    const std::map<int, std::string> one{{7, "x"}};
    std::vector<int> picked;
    for (const int key : DictionaryExtensions::RandomKeys(one, 3))
        picked.push_back(key);
    EXPECT_THAT(picked, ElementsAre(7, 7, 7));
    EXPECT_EQ(DictionaryExtensions::RandomValue(one), "x");
    EXPECT_THROW(DictionaryExtensions::RandomKey(std::map<int, int>{}), OutOfRangeError);
    // An empty list gives the default value, while an empty map above throws.
    EXPECT_EQ(EnumerableExt::RandomElement(std::vector<int>{}), 0);
    EXPECT_EQ(EnumerableExt::RandomElement(std::vector{4}), 4);
}

TEST(CollectionsTest, ShufflesTheSameWayForTheSameSeed) {
    std::vector<int> judges{0, 1, 2, 3, 4, 5, 6, 7};
    RandomGenerator random(2024);
    EnumerableExt::Shuffle(judges, random);
    // The exact order is fixed, so a change to the generator or to the way of shuffling fails
    // here.
    EXPECT_THAT(judges, ElementsAre(1, 3, 0, 6, 7, 5, 2, 4));

    // One draw for each element but the last.
    RandomGenerator used(5);
    RandomGenerator unused(5);
    std::vector<int> pair{1, 2};
    EnumerableExt::Shuffle(pair, used);
    // Makes by hand the one draw that a pair needs. If both generators then give the same number,
    // the shuffle drew neither more nor less.
    unused.Below(2);
    EXPECT_EQ(used.Next(), unused.Next());
}

TEST(ExtensionMethodsTest, ReadsExternalJsonWithDefaults) {
    using namespace ExtensionMethods;
    const Json node = Json::Parse(
        R"({"a":12,"b":1.5,"c":"word","d":"TRUE","e":1,"f":{"g":"7"},"h":[4,"word",6,300],"i":null,"j":0.5})");
    EXPECT_EQ(ParseToInt(node, "a", -1), 12);
    // A fraction is not cut to 1 but gives the default, as do a word and a missing key.
    EXPECT_EQ(ParseToInt(node, "b", -1), -1);
    EXPECT_EQ(ParseToInt(node, "c", -1), -1);
    EXPECT_EQ(ParseToInt(node, "missing", -1), -1);
    // A number written as text is converted, here under a nested key.
    EXPECT_EQ(ParseToInt(node, "f", "g", -1), 7);
    // An array has no keys, which gives the default instead of an error.
    EXPECT_EQ(ParseToInt(node["h"], "a", -1), -1);
    EXPECT_TRUE(ParseToBool(node, "d", false));
    EXPECT_TRUE(ParseToBool(node, "e", true));
    EXPECT_EQ(ParseToFloat(node, "j", 0), 0.5F);
    EXPECT_EQ(ParseToString(node, "a", ""), "12");
    EXPECT_EQ(ParseToString(node, "missing", "x"), "x");
    EXPECT_THAT(ParseToIntArray(node["h"]), ElementsAre(4, 0, 6, 300));
    // 300 does not fit into a byte and becomes 0, as the word does; it does not wrap to 44.
    EXPECT_THAT(ParseToByteArray(node["h"]), ElementsAre(4, 0, 6, 0));
    EXPECT_FALSE(JsonDataContainsKey(node["h"], "a"));
    EXPECT_FALSE(JsonDataContainsKey(Json(), "a"));
    // The added time is less than a second, and the text leaves it out.
    EXPECT_EQ(ToIsoString(DateTime::Utc(2024, 3, 5, 7, 8, 9) + TimeSpan{5}), "2024-03-05T07:08:09");
}

TEST(ErrorsTest, ReturnsAllCauses) {
    // Each call puts its cause inside a new error, so the chain below is outer, outer, inner.
    const auto wrap = [](const Error& cause) { return Error("outer", std::make_exception_ptr(cause)); };
    const Error error = wrap(wrap(Error("inner")));
    EXPECT_EQ(ExceptionExtensions::GetInnerExceptions(error, 10).size(), 3);
    EXPECT_STREQ(ExceptionExtensions::GetInnerExceptions(error, 10).back()->what(), "inner");
    EXPECT_EQ(ExceptionExtensions::GetInnerExceptions(error, 2).size(), 2);
    // The limit counts the error itself, which is returned even for 0.
    EXPECT_EQ(ExceptionExtensions::GetInnerExceptions(error, 0).size(), 1);
}

TEST(TypeNameTest, OmitsNamespaces) {
    struct Hidden {};
    EXPECT_EQ(TypeName<Error>(), "Error");
    // Nested types are joined by a dot, and the template's arguments lose their namespaces too.
    EXPECT_EQ(TypeName<Outer::Inner<Error>>(), "Outer.Inner<Error>");
    EXPECT_EQ(QualifiedTypeName(typeid(Error)), "tolvex.Error");
}

}
}
