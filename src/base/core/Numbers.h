#pragma once

#include <cfloat>
#include <cmath>
#include <concepts>
#include <cstdint>
#include <limits>
#include <string>
#include <type_traits>
#include <utility>

// Client and server must calculate the same results, so all number conversions are defined here. Calculations with
// `float` stay in single precision on this build.
static_assert(FLT_EVAL_METHOD == 0, "Single-precision steps would be widened.");

namespace tolvex::Numbers {

// Rounds toward zero. Values out of range and NaN give the smallest value.
constexpr std::int32_t ToInt32(double value) {
    constexpr double limit = -static_cast<double>(std::numeric_limits<std::int32_t>::min());
    return value > -limit && value < limit ? static_cast<std::int32_t>(value)
                                           : std::numeric_limits<std::int32_t>::min();
}

// The nearest value that `To` can hold, rounded toward zero; NaN gives 0.
template<std::integral To, class From>
constexpr To Saturate(From value) {
    using Limits = std::numeric_limits<To>;
    if constexpr (std::is_floating_point_v<From>) {
        if (value != value) return 0;
        // The largest integer may be rounded up to a power of two that doesn't fit.
        if (value >= static_cast<From>(Limits::max())) return Limits::max();
        if (value <= static_cast<From>(Limits::min())) return Limits::min();
        return static_cast<To>(value);
    } else {
        if (std::cmp_greater(value, Limits::max())) return Limits::max();
        if (std::cmp_less(value, Limits::min())) return Limits::min();
        return static_cast<To>(value);
    }
}

// Keeps the lowest bits, like an integer overflow.
template<std::integral To, std::integral From>
constexpr To Wrap(From value) {
    return static_cast<To>(static_cast<std::make_unsigned_t<To>>(value));
}

// 32-bit addition that wraps around.
constexpr std::int32_t WrappingAdd(std::int32_t a, std::int32_t b) {
    return Wrap<std::int32_t>(std::int64_t{a} + b);
}

// Decimal digits with leading zeros: 7 with 3 places is "007".
std::string Digits(std::int64_t number, std::size_t places);

// Rounds to this many decimals, halves to the even neighbour.
double RoundHalfToEven(double value, int decimals = 0);

}

namespace tolvex::Utils {

// Keeps the first digits of a positive number and replaces the rest by zeros: 123456 with 3 digits is 123000.
std::int32_t RoundToNNumbers(std::int32_t number, std::int32_t digits);

}
