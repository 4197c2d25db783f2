#pragma once

#include <compare>
#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace tolvex {

// An exact decimal number: a 96-bit magnitude divided by a power of ten, and a sign. Trailing zeros are kept: 1.50
// equals 1.5, but is written as "1.50".
class Decimal {
public:
    using Magnitude = unsigned __int128;
    static constexpr int MaxScale = 28;

    constexpr Decimal() = default;
    template<std::integral T>
    constexpr Decimal(T value)
        : magnitude(value < 0 ? Magnitude{0} - static_cast<Magnitude>(value) : static_cast<Magnitude>(value)),
          negative(value < 0) {}
    // Rounds to 15 significant digits.
    explicit Decimal(double value);
    // Throws if the magnitude has more than 96 bits or the scale is not from 0 to 28.
    static Decimal FromParts(Magnitude magnitude, int scale, bool negative);

    Magnitude GetMagnitude() const { return magnitude; }
    int Scale() const { return scale; }
    bool IsNegative() const { return negative; }

    double ToDouble() const;
    // Digits with a point, such as "-12.50"; can also read an exponent.
    std::string ToText() const;
    static std::optional<Decimal> FromText(std::string_view text);

    friend std::strong_ordering operator<=>(const Decimal& a, const Decimal& b);
    friend bool operator==(const Decimal& a, const Decimal& b) { return (a <=> b) == 0; }

private:
    Magnitude magnitude = 0;
    std::int8_t scale = 0;
    bool negative = false;
};

}
