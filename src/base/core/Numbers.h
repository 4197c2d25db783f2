#pragma once

#include <cfloat>
#include <cmath>
#include <concepts>
#include <cstdint>
#include <limits>
#include <string>
#include <type_traits>
#include <utility>

// Client and server must reach the same numbers, so the rules for turning one number into another are written here.
// Sums and products of `float` are single-precision steps: nothing widens or fuses them on this build.
static_assert(FLT_EVAL_METHOD == 0, "Single-precision steps would be widened.");

namespace tolvex::Numbers {

// The fraction is cut off toward zero. What does not fit, and what is no number, gives the smallest value.
template<std::signed_integral To>
constexpr To Cut(double value) {
    constexpr double limit = -static_cast<double>(std::numeric_limits<To>::min());
    return value > -limit && value < limit ? static_cast<To>(value) : std::numeric_limits<To>::min();
}
constexpr std::int32_t ToInt32(double value) {
    return Cut<std::int32_t>(value);
}
constexpr std::int64_t ToInt64(double value) {
    return Cut<std::int64_t>(value);
}

// The nearest value that `To` can hold; a fraction is cut off toward zero, and no number gives 0.
template<std::integral To, class From>
constexpr To Saturate(From value) {
    using Limits = std::numeric_limits<To>;
    if constexpr (std::is_floating_point_v<From>) {
        if (value != value) return 0;
        // The largest integer may round up to the power of two above it, which does not fit.
        if (value >= static_cast<From>(Limits::max())) return Limits::max();
        if (value <= static_cast<From>(Limits::min())) return Limits::min();
        return static_cast<To>(value);
    } else {
        if (std::cmp_greater(value, Limits::max())) return Limits::max();
        if (std::cmp_less(value, Limits::min())) return Limits::min();
        return static_cast<To>(value);
    }
}

// The lowest bits: what is left when a narrower integer overflows.
template<std::integral To, std::integral From>
constexpr To Wrap(From value) {
    return static_cast<To>(static_cast<std::make_unsigned_t<To>>(value));
}

// 32-bit arithmetic that wraps around.
constexpr std::int32_t WrappingAdd(std::int32_t a, std::int32_t b) {
    return Wrap<std::int32_t>(std::int64_t{a} + b);
}
constexpr std::int32_t WrappingMultiply(std::int32_t a, std::int32_t b) {
    return Wrap<std::int32_t>(std::int64_t{a} * b);
}

// Decimal digits, filled with leading zeros: 7 in 3 places is "007".
std::string Digits(std::int64_t number, std::size_t places);

// To the nearest value with so many decimals; a half goes to the even neighbour.
double RoundHalfToEven(double value, int decimals = 0);
// The same; a half goes away from zero.
double RoundHalfAway(double value, int decimals = 0);

}

namespace tolvex::Utils {

// Keeps the leading digits of a positive number and makes the rest zeros: 123456 to 3 digits is 123000.
std::int32_t RoundToNNumbers(std::int32_t number, std::int32_t digits);

}
