#include "shared/rules/WordFilter.h"

#include "base/core/Text.h"

#include <algorithm>
#include <unicode/uchar.h>

namespace tolvex {

namespace {

// Word characters: letters with their marks, digits, and connectors such as the underscore.
bool IsWordCharacter(char32_t c) {
    constexpr std::uint32_t wordCategories = U_GC_L_MASK | U_GC_M_MASK | U_GC_ND_MASK | U_GC_PC_MASK;
    return (U_GET_GC_MASK(static_cast<UChar32>(c)) & wordCategories) != 0;
}

// Chinese, Japanese and Thai don't separate words, and Korean attaches endings to them.
bool IsOfAnUnpartedScript(char32_t c) {
    switch (u_getIntPropertyValue(static_cast<UChar32>(c), UCHAR_LINE_BREAK)) {
    case U_LB_IDEOGRAPHIC:
    case U_LB_COMPLEX_CONTEXT:
    case U_LB_CONDITIONAL_JAPANESE_STARTER:
    case U_LB_H2:
    case U_LB_H3:
        return true;
    default:
        return false;
    }
}

bool IsBoundary(std::u32string_view text, std::size_t place) {
    const bool before = place > 0 && IsWordCharacter(text[place - 1]);
    const bool behind = place < text.size() && IsWordCharacter(text[place]);
    return before != behind || (before && (IsOfAnUnpartedScript(text[place - 1]) || IsOfAnUnpartedScript(text[place])));
}

char32_t Fold(char32_t c) {
    return static_cast<char32_t>(u_foldCase(static_cast<UChar32>(c), U_FOLD_CASE_DEFAULT));
}

}

void WordFilter::Add(std::string_view word) {
    Node* node = &root;
    for (const char32_t c : Text::CodePoints(word))
        node = &node->next[Fold(c)];
    node->number = std::min(node->number, count++);
}

// The length of a listed word that starts here and ends at a word boundary; 0 if there is none. If several match, the
// first one in the list counts.
std::size_t WordFilter::Match(std::u32string_view text, std::size_t start) const {
    const Node* node = &root;
    std::size_t best = noWord;
    std::size_t length = 0;
    for (std::size_t i = start; i < text.size(); ++i) {
        const auto found = node->next.find(Fold(text[i]));
        if (found == node->next.end()) break;
        node = &found->second;
        if (node->number >= best || !IsBoundary(text, i + 1)) continue;
        best = node->number;
        length = i + 1 - start;
    }
    return length;
}

std::string WordFilter::Mask(std::string_view text, std::string_view mask) const {
    const std::u32string letters = Text::CodePoints(text);
    std::string masked;
    for (std::size_t i = 0; i < letters.size();) {
        const std::size_t length = IsBoundary(letters, i) ? Match(letters, i) : 0;
        if (length > 0)
            masked += mask;
        else
            Text::Append(masked, letters[i]);
        i += std::max<std::size_t>(length, 1);
    }
    return masked;
}

}
