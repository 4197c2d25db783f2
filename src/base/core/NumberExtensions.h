#pragma once

#include "base/core/Errors.h"
#include "base/core/Numbers.h"

#include <string>

namespace tolvex {

namespace IntExt {

// For 1 to 3999; otherwise empty.
std::string ToRoman(std::int32_t number);

}

// Rounding of numbers for display: halves go to the even neighbour, but positive values are at least 1.
namespace DoubleExt {

std::int32_t CustomRound(double value);
inline std::int32_t Round(double value) {
    return CustomRound(value);
}

}

template<class T>
constexpr bool InRange(const T& value, const T& min, const T& max) {
    return min <= value && value <= max;
}

// Plain digits. Throws for negative numbers unless they are allowed.
template<std::integral T>
std::string ToDigitsString(T input, bool allowNegative = false) {
    if (!allowNegative && std::cmp_less(input, 0)) throw InvalidOperationError("Input cannot be less than 0");
    return std::to_string(input);
}

namespace FloatExtensions {

// Like InRange, but includes values that are almost equal to an end.
bool InRange(float value, float min, float max);
inline bool IsValid(float value) {
    return std::isfinite(value);
}
inline bool AlmostEquals(float a, float b, float difference) {
    return std::abs(a - b) < difference;
}

}

}
