/*
 * Writes padded digits and rounds numbers, to a count of decimals or of leading digits.
 */
#include "base/core/Numbers.h"

namespace tolvex {

std::string Numbers::Digits(std::int64_t number, std::size_t places) {
    std::string digits = std::to_string(number);
    return digits.size() < places ? std::string(places - digits.size(), '0') + digits : digits;
}

// `nearbyint` uses the processor's default rounding mode, which is never changed.
double Numbers::RoundHalfToEven(double value, int decimals) {
    if (decimals == 0) return std::nearbyint(value);
    const double scale = std::pow(10.0, decimals);
    const double scaled = value * scale;
    // Scaling a huge value can overflow to infinity; the value is then returned as it is.
    return std::isfinite(scaled) ? std::nearbyint(scaled) / scale : value;
}

std::int32_t Utils::RoundToNNumbers(std::int32_t number, std::int32_t digits) {
    if (digits == 0) return number;
    std::int64_t power = 1;
    // 123456 with 3 digits is divided down to 123 with power 1000. Zero and negative numbers skip
    // the loop and come back unchanged.
    while (number > 0 && std::pow(10.0, digits) < number) {
        number /= 10;
        power *= 10;
    }
    return static_cast<std::int32_t>(number * power);
}

}
