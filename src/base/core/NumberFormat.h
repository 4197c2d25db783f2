#pragma once

#include "base/core/Culture.h"
#include "base/core/Decimal.h"

#include <string>
#include <string_view>

namespace tolvex {

// A number as decimal digits: 0.digits times ten to the power `point`. There are no leading zeros; 0 has no digits.
struct DecimalDigits {
    std::string digits;
    int point = 0;
    bool negative = false;
    int significant = 15; // the precision of its type

    static DecimalDigits Of(std::int64_t number);
    static DecimalDigits Of(std::uint64_t number);
    static DecimalDigits Of(const Decimal& number);
    static DecimalDigits Of(double finite);
    static DecimalDigits Of(float finite);

    // Rounds to this many decimals, halves away from zero.
    void Round(int decimals);
    char At(int place) const; // the digit worth ten to the power `place`
};

// `format` is one of those that FormatOne lists.
std::string FormatNumber(const Culture& culture, DecimalDigits number, std::string_view format);

// An amount of any currency, as readers of this culture write it: 9.99 "USD" is "9,99 $" in German.
std::string FormatPrice(const Culture& culture, const Decimal& amount, const std::string& currency);

}
