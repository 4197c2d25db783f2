/*
 * Keeps the characters that Unicode counts as decimal digits and writes their values in ASCII; the
 * lookup is negative for others.
 */
#include "base/core/TypedDigits.h"

#include "base/core/Text.h"

#include <unicode/uchar.h>

namespace tolvex {

std::string TypedDigits(std::string_view text) {
    std::string digits;
    for (const char32_t c : Text::CodePoints(text))
        if (const std::int32_t digit = u_charDigitValue(static_cast<UChar32>(c)); digit >= 0)
            digits += static_cast<char>('0' + digit);
    return digits;
}

}
