#pragma once

#include "base/core/Culture.h"
#include "base/core/Decimal.h"

#include <string>
#include <string_view>

namespace tolvex {

// A number as its decimal digits: 0.digits times ten to the power `point`. The digits begin with no zero; 0 has none.
struct DecimalDigits {
    std::string digits;
    int point = 0;
    bool negative = false;
    int significant = 15; // how many digits its type can show

    static DecimalDigits Of(std::int64_t number);
    static DecimalDigits Of(std::uint64_t number);
    static DecimalDigits Of(const Decimal& number);
    static DecimalDigits Of(double finite);
    static DecimalDigits Of(float finite);

    // To so many digits after the point; a half goes away from zero.
    void Round(int decimals);
    char At(int place) const; // the digit worth ten to the power `place`
};

// `format` is one of the forms that FormatOne lists.
std::string FormatNumber(const Culture& culture, DecimalDigits number, std::string_view format);

}
