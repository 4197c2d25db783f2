#include "base/core/Numbers.h"

namespace tolvex {

namespace {

template<double (*Round)(double)>
double RoundAt(double value, int decimals) {
    if (decimals == 0) return Round(value);
    const double scale = std::pow(10.0, decimals);
    const double scaled = value * scale;
    return std::isfinite(scaled) ? Round(scaled) / scale : value;
}

// This is the processor's default rounding mode, which is never changed.
double ToEven(double value) {
    return std::nearbyint(value);
}

double Away(double value) {
    return std::round(value);
}

}

std::string Numbers::Digits(std::int64_t number, std::size_t places) {
    std::string digits = std::to_string(number);
    return digits.size() < places ? std::string(places - digits.size(), '0') + digits : digits;
}

double Numbers::RoundHalfToEven(double value, int decimals) {
    return RoundAt<ToEven>(value, decimals);
}

double Numbers::RoundHalfAway(double value, int decimals) {
    return RoundAt<Away>(value, decimals);
}

std::int32_t Utils::RoundToNNumbers(std::int32_t number, std::int32_t digits) {
    if (digits == 0) return number;
    std::int64_t power = 1;
    while (number > 0 && std::pow(10.0, digits) < number) {
        number /= 10;
        power *= 10;
    }
    return static_cast<std::int32_t>(number * power);
}

}
