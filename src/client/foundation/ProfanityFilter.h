#pragma once

#include "base/core/Delegate.h"

#include <string>
#include <string_view>
#include <vector>

namespace tolvex {

// Masks forbidden words in players' texts. The words are loaded on first use.
class ProfanityFilter {
public:
    static constexpr std::string_view replaceString = "***";

    static void Setup(Question<std::vector<std::string>> wordsProvider);

    // True when the whole text is a listed word, in the same letter case.
    static bool ContainsBadWords(std::string_view badWord);
    // Masks listed words that stand alone, in any letter case.
    static std::string FilterBadWords(std::string_view inputText);
};

}
