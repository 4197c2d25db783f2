#pragma once

#include "client/language/Region.h"

namespace tolvex {

// Numbers, percentages and dates for the player, in the current language: what nearly every screen uses.
class GlobalizationServiceFormatter {
public:
    // Grouped and without decimals.
    static std::string NumberToString(const AnyNumber& number);
    // Up to so many decimals. `round` false cuts a double off.
    static std::string NumberToString(const AnyNumber& number, unsigned decimals, bool forceAdditionalZeros,
                                      bool round = true);

    // The number is a fraction: 0.25 is 25 percent.
    static std::string PercentToString(const AnyNumber& fraction, unsigned decimalSpaces = 0,
                                       bool forceAdditionalZeros = false);

    static std::string FormatShortDate(const DateTime& date);
    static std::string ToDayOfMonth(const DateTime& date);
    static std::string ToMonth(const DateTime& date);
    // "7 May 2024", in the order that the language's translator gave it.
    static std::string ToDayMonthAndYear(const DateTime& date);
};

}
