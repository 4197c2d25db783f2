/*
 * Writes numbers, percentages and dates without needing a service object. Numbers, percentages and
 * short dates go through a Region made from the process's culture on each call, so they follow a
 * change of language without any state here. The longer dates are put together from translated
 * texts instead.
 */
#include "client/language/GlobalizationServiceFormatter.h"

#include "texts/Common.h"

#include <algorithm>
#include <array>

namespace tolvex {

namespace {

// The formats of the current language: the globalization service sets the process's culture to them.
Region CurrentRegion() {
    return Region(Culture::Current());
}

}

std::string GlobalizationServiceFormatter::NumberToString(const AnyNumber& number) {
    return CurrentRegion().LocalizeToNumber(number, 0, false);
}

std::string GlobalizationServiceFormatter::NumberToString(const AnyNumber& number, unsigned decimals,
                                                          bool forceAdditionalZeros) {
    return CurrentRegion().LocalizeToNumber(number, decimals, forceAdditionalZeros);
}

std::string GlobalizationServiceFormatter::TruncatedToString(const AnyNumber& number, unsigned decimals) {
    // The last argument turns rounding off: 1.99 with one decimal becomes 1.9 and not 2.
    return CurrentRegion().LocalizeToNumber(number, decimals, false, false);
}

std::string GlobalizationServiceFormatter::PercentToString(const AnyNumber& fraction, unsigned decimalSpaces,
                                                           bool forceAdditionalZeros) {
    return CurrentRegion().LocalizeToPercent(fraction, decimalSpaces, forceAdditionalZeros);
}

std::string GlobalizationServiceFormatter::FormatShortDate(const DateTime& date) {
    return CurrentRegion().LocalizeToShortDate(date);
}

std::string GlobalizationServiceFormatter::ToDayOfMonth(const DateTime& date) {
    // The first has its own text so that a language can write it differently, as French does with
    // "1er".
    return date.Day() == 1 ? ScriptLocalization::Game_Dates::FirstOfMonth.Text() : std::to_string(date.Day());
}

std::string GlobalizationServiceFormatter::ToMonth(const DateTime& date) {
    using namespace ScriptLocalization::Game_Dates_Months;
    // Must stay in calendar order, since the month's number less one is the index: May, 5, is at
    // 4.
    constexpr std::array months{January, February, March,     April,   May,      June,
                                July,    August,   September, October, November, December};
    // The clamp keeps the index within the array: 0 would give January and 13 December.
    return months[static_cast<std::size_t>(std::clamp(date.Month(), 1, 12) - 1)];
}

std::string GlobalizationServiceFormatter::ToDayMonthAndYear(const DateTime& date) {
    // The translated text decides where the three parts stand.
    return ScriptLocalization::Game_Dates::DateMonthYearFormatting(ToDayOfMonth(date), ToMonth(date), date.Year());
}

}
