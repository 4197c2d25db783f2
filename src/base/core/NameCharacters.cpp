/*
 * Decides whether a text may serve as a name. IsName checks length and spacing, then AreAllowed
 * takes one code point after another and needs each to be a digit, a letter or one of the caller's
 * extra characters. A MarkCount running alongside rejects stacked accents.
 */
#include "base/core/NameCharacters.h"

#include "base/core/Text.h"

#include <algorithm>
#include <array>
#include <unicode/uchar.h>

namespace tolvex {

namespace {

struct Block {
    char32_t first;
    char32_t last;
};
constexpr std::array Blocks{
    Block{0x0000, 0x024F}, // Latin
    Block{0x0370, 0x04FF}, // Greek, Cyrillic
    Block{0x0590, 0x06FF}, // Hebrew, Arabic
    Block{0x0E00, 0x0EFF}, // Thai, Lao
    Block{0x3040, 0x30FF}, // Japanese kana
    Block{0xFB50, 0xFDFF}, // Arabic presentation forms
    Block{0xFE70, 0xFEFF},
};

}

bool NameCharacters::IsDigit(char32_t c) {
    return c >= '0' && c <= '9';
}

bool NameCharacters::IsLetter(char32_t c) {
    // The block alone isn't enough: the multiplication sign U+00D7 lies in the first one but is a
    // symbol.
    return std::ranges::any_of(Blocks, [c](Block block) { return c >= block.first && c <= block.last; }) &&
           (U_GET_GC_MASK(static_cast<UChar32>(c)) & (U_GC_L_MASK | U_GC_M_MASK)) != 0;
}

bool NameCharacters::IsAllowed(char32_t c, std::u32string_view others) {
    return IsDigit(c) || IsLetter(c) || others.find(c) != others.npos;
}

bool NameCharacters::IsName(std::string_view text, std::size_t longest, std::u32string_view others) {
    // Checks the size first, to reject huge texts quickly.
    return text.size() <= longest * 4 && Text::Length(text) <= longest && Text::Trim(text) == text &&
           text.find("  ") == text.npos && AreAllowed(text, others);
}

bool NameCharacters::MarkCount::Add(char32_t c) {
    const auto kind = U_GET_GC_MASK(static_cast<UChar32>(c));
    if ((kind & (U_GC_MN_MASK | U_GC_ME_MASK)) != 0) return ++count <= most;
    if ((kind & U_GC_CF_MASK) == 0) count = 0; // marks continue after an invisible character
    return true;
}

bool NameCharacters::AreAllowed(std::string_view text, std::u32string_view others) {
    // Lives outside the lambda, since the count must carry over from one code point to the next.
    MarkCount marks;
    return std::ranges::all_of(Text::CodePoints(text),
                               [&](char32_t c) { return IsAllowed(c, others) && marks.Add(c); });
}

}
