#pragma once

#include "client/language/Region.h"

namespace tolvex {

// Formats numbers, percentages and dates in the current language, for nearly all screens.
class GlobalizationServiceFormatter {
public:
    // Grouped and without decimals.
    static std::string NumberToString(const AnyNumber& number);
    // At most this many decimals; exactly as many if zeros are forced.
    static std::string NumberToString(const AnyNumber& number, unsigned decimals, bool forceAdditionalZeros = false);
    static std::string TruncatedToString(const AnyNumber& number, unsigned decimals);

    // The number is a fraction: 0.25 is 25 percent.
    static std::string PercentToString(const AnyNumber& fraction, unsigned decimalSpaces = 0,
                                       bool forceAdditionalZeros = false);

    static std::string FormatShortDate(const DateTime& date);
    static std::string ToDayOfMonth(const DateTime& date);
    static std::string ToMonth(const DateTime& date);
    // "7 May 2024", in the order that is usual in the language.
    static std::string ToDayMonthAndYear(const DateTime& date);
};

}
