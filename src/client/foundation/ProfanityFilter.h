#pragma once

#include "base/core/Delegate.h"

#include <string>
#include <string_view>
#include <vector>

namespace tolvex {

// Masks forbidden words in what players wrote. The words are asked for once, on first use.
class ProfanityFilter {
public:
    static constexpr std::string_view replaceString = "***";

    static void Setup(Question<std::vector<std::string>> wordsProvider);

    // True when the whole text is a word of the list, with exactly these letters.
    static bool ContainsBadWords(std::string_view badWord);
    // Masks the words wherever they stand by themselves, in any letter case.
    static std::string FilterBadWords(std::string_view inputText);
};

}
