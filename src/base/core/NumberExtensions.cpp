/*
 * Turns numbers into Roman numerals and display integers, and compares floats with a small
 * tolerance.
 */
#include "base/core/NumberExtensions.h"

#include <algorithm>

namespace tolvex {

namespace {

bool Approximately(float a, float b) {
    constexpr float smallest = std::numeric_limits<float>::denorm_min() * 8;
    // The tolerance is a millionth of the larger magnitude. Near zero that would vanish, so a few
    // of the smallest float steps replace it.
    return std::abs(b - a) < std::max(0.000001F * std::max(std::abs(a), std::abs(b)), smallest);
}

}

std::string IntExt::ToRoman(std::int32_t number) {
    struct Numeral {
        std::int32_t value;
        const char* letters;
    };
    // Descending order, with pairs such as CM included, lets a greedy loop work: 1994 takes M, CM,
    // XC and IV.
    static constexpr Numeral numerals[] = {{1000, "M"}, {900, "CM"}, {500, "D"}, {400, "CD"}, {100, "C"},
                                           {90, "XC"},  {50, "L"},   {40, "XL"}, {10, "X"},   {9, "IX"},
                                           {5, "V"},    {4, "IV"},   {1, "I"}};
    std::string roman;
    if (number > 3999) return roman;
    for (const auto& [value, letters] : numerals)
        for (; number >= value; number -= value)
            roman += letters;
    return roman;
}

std::int32_t DoubleExt::CustomRound(double value) {
    // Written as a negation so that NaN also gives 0.
    if (!(value > 0)) return 0;
    if (std::isinf(value)) return 1;
    return std::max(1, Numbers::Saturate<std::int32_t>(Numbers::RoundHalfToEven(value)));
}

bool FloatExtensions::InRange(float value, float min, float max) {
    return Approximately(value, min) || Approximately(value, max) || tolvex::InRange(value, min, max);
}

}
