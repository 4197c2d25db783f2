/*
 * Converts decimals to and from text and double, and orders them, using 128-bit integers so that
 * intermediate results have room above the 96 bits that a decimal may keep. Text is first gathered
 * into a magnitude and a scale, then Fit rounds these to the permitted size and FromParts checks
 * them again. Construction from a double takes the same path through text. Failure to fit is an
 * exception inside, which FromText turns into an empty result.
 */
#include "base/core/Decimal.h"

#include "base/core/Errors.h"
#include "base/core/Text.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdio>
#include <cstdlib>

namespace tolvex {

namespace {

using Magnitude = Decimal::Magnitude;
constexpr Magnitude Largest = (Magnitude{1} << 96) - 1;
// The largest magnitude that can be multiplied by ten without overflowing 128 bits.
constexpr Magnitude MostBeforeTimesTen = ~Magnitude{0} / 10;

// The power must not exceed 38, as 10^39 no longer fits into 128 bits.
constexpr Magnitude PowerOfTen(int power) {
    Magnitude result = 1;
    while (power-- > 0)
        result *= 10;
    return result;
}

// Divides by ten `count` times and rounds once, halves to the even neighbour.
Magnitude CutDigits(Magnitude magnitude, int count) {
    if (count <= 0) return magnitude;
    // A 128-bit number is below 3.5 * 10^38, less than half of 10^39, so the rounded result is
    // zero anyway.
    if (count > 38) return 0;
    const Magnitude divisor = PowerOfTen(count);
    const Magnitude quotient = magnitude / divisor;
    const Magnitude rest = magnitude % divisor;
    const Magnitude half = divisor / 2;
    // Cutting one digit turns 25 into 2 and 35 into 4: both are halves, and only the odd quotient
    // goes up.
    return quotient + (rest > half || (rest == half && quotient % 2 == 1) ? 1 : 0);
}

int DigitsOver(Magnitude magnitude) {
    int count = 0;
    for (; magnitude > Largest; magnitude /= 10)
        ++count;
    return count;
}

// Removes decimals until the number fits.
Decimal Fit(Magnitude magnitude, int scale, bool negative) {
    // Both limits must hold: at most 96 bits and at most MaxScale decimals.
    int cut = std::max(DigitsOver(magnitude), scale - Decimal::MaxScale);
    // Rounding up can carry the result just past Largest, which costs one more digit. The cut
    // starts again from the full magnitude, since rounding a rounded number could give a different
    // result.
    if (CutDigits(magnitude, cut) > Largest) ++cut;
    // Only decimals may be dropped. A larger cut would remove digits before the point and change
    // the size of the number.
    if (cut > scale) throw Error("The value was either too large or too small for a decimal.");
    return Decimal::FromParts(CutDigits(magnitude, cut), scale - cut, negative);
}

}

Decimal::Decimal(double value) {
    if (!std::isfinite(value)) throw Error("The value was either too large or too small for a decimal.");
    char text[40];
    // Fifteen significant digits hide the binary error, so 0.1 becomes exactly 0.1 with a scale of
    // 1. Large and tiny values are printed with an exponent, which FromText reads.
    std::snprintf(text, sizeof(text), "%.15g", value);
    *this = FromText(text).value_or(Decimal());
}

Decimal Decimal::FromParts(Magnitude magnitude, int scale, bool negative) {
    if (magnitude > Largest) throw OutOfRangeError("magnitude", "A decimal has 96 bits.");
    if (scale < 0 || scale > MaxScale) throw OutOfRangeError("scale", "A decimal has 0 to 28 decimals.");
    Decimal made;
    made.magnitude = magnitude;
    made.scale = static_cast<std::int8_t>(scale);
    made.negative = negative;
    return made;
}

double Decimal::ToDouble() const {
    // Lets strtod convert the exact digits, instead of dividing two doubles that may already be
    // rounded.
    return std::strtod(ToText().c_str(), nullptr);
}

std::string Decimal::ToText() const {
    std::string text;
    Magnitude rest = magnitude;
    // Writes the digits backwards, from the last decimal. Continuing through place == scale
    // guarantees a digit before the point: magnitude 5 with scale 2 gives "50.0", reversed to
    // "0.05".
    for (int place = 0; rest > 0 || place <= scale; ++place, rest /= 10) {
        if (place == scale && scale > 0) text += '.';
        text += static_cast<char>('0' + static_cast<int>(rest % 10));
    }
    // A zero may carry the negative flag, but is written without a sign.
    if (negative && magnitude > 0) text += '-';
    std::ranges::reverse(text);
    return text;
}

std::optional<Decimal> Decimal::FromText(std::string_view text) {
    text = Text::Trim(text);
    const bool negative = text.starts_with('-');
    if (negative || text.starts_with('+')) text.remove_prefix(1);

    Magnitude magnitude = 0;
    int scale = 0;
    bool anyDigit = false;
    bool behindPoint = false;
    for (; !text.empty() && (text[0] == '.' || (text[0] >= '0' && text[0] <= '9')); text.remove_prefix(1)) {
        if (text[0] == '.') {
            if (behindPoint) return std::nullopt;
            behindPoint = true;
            continue;
        }
        anyDigit = true;
        // Extra decimals are ignored; too many digits before the point are an error.
        if (magnitude > MostBeforeTimesTen / 10) {
            if (!behindPoint) return std::nullopt;
            continue;
        }
        magnitude = magnitude * 10 + static_cast<Magnitude>(text[0] - '0');
        scale += behindPoint ? 1 : 0;
    }
    if (!anyDigit) return std::nullopt;
    if (text.starts_with('e') || text.starts_with('E')) {
        // from_chars accepts a minus but no plus, so the plus is skipped here.
        text.remove_prefix(text.substr(1).starts_with('+') ? 2 : 1);
        int exponent = 0;
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), exponent);
        if (error != std::errc() || exponent > 1000 || exponent < -1000) return std::nullopt;
        text.remove_prefix(static_cast<std::size_t>(end - text.data()));
        // "1.5e3" has magnitude 15 and scale 1, which becomes -2; the loop below then makes it
        // 1500 with scale 0.
        scale -= exponent;
    }
    if (!text.empty()) return std::nullopt;
    for (; scale < 0; ++scale) {
        // A magnitude of at most 96 bits can take another factor of ten within 128 bits; a larger
        // one is already too big for a decimal without decimals.
        if (magnitude > Largest) return std::nullopt;
        magnitude *= 10;
    }
    try {
        return Fit(magnitude, scale, negative);
    } catch (const Error&) {
        return std::nullopt;
    }
}

std::strong_ordering operator<=>(const Decimal& a, const Decimal& b) {
    const int signA = a.magnitude == 0 ? 0 : a.negative ? -1 : 1;
    const int signB = b.magnitude == 0 ? 0 : b.negative ? -1 : 1;
    if (signA != signB || signA == 0) return signA <=> signB;

    // Compares whole parts first, then fractions brought to 28 decimals. A fraction stays below
    // 10^28 this way, whereas scaling whole magnitudes could overflow 128 bits. 1.5 and 1.50 both
    // get the fraction 5 * 10^27 and are equal.
    const Magnitude oneA = PowerOfTen(a.scale);
    const Magnitude oneB = PowerOfTen(b.scale);
    auto order = a.magnitude / oneA <=> b.magnitude / oneB;
    if (order == 0)
        order = a.magnitude % oneA * PowerOfTen(Decimal::MaxScale - a.scale) <=>
                b.magnitude % oneB * PowerOfTen(Decimal::MaxScale - b.scale);
    // Between two negative numbers the larger magnitude is the smaller value, so the order is
    // reversed.
    return signA > 0 ? order
                     : (order == 0  ? order
                        : order < 0 ? std::strong_ordering::greater
                                    : std::strong_ordering::less);
}

}
