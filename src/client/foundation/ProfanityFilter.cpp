/*
 * Loads the word list once, then answers from a set for whole texts and from a WordFilter for
 * masking. Once the words are loaded, another Setup doesn't change them.
 */
#include "client/foundation/ProfanityFilter.h"

#include "base/core/Process.h"
#include "shared/rules/WordFilter.h"

#include <set>

namespace tolvex {

namespace {

struct Words {
    Question<std::vector<std::string>> wordsProvider;
    bool hasBadWordsSet = false;
    std::set<std::string, std::less<>> profanityList;
    WordFilter filter;
};

// Without a provider nothing is marked as loaded, so a later Setup still works. The set turns away
// duplicates, so the filter gets a repeated word once.
const Words& ReadyWords() {
    auto& words = Process::Get<Words>();
    if (words.hasBadWordsSet || !words.wordsProvider) return words;
    words.hasBadWordsSet = true;
    for (const std::string& word : words.wordsProvider())
        if (!word.empty() && words.profanityList.insert(word).second) words.filter.Add(word);
    return words;
}

}

void ProfanityFilter::Setup(Question<std::vector<std::string>> wordsProvider) {
    Process::Get<Words>().wordsProvider = std::move(wordsProvider);
}

bool ProfanityFilter::ContainsBadWords(std::string_view badWord) {
    return ReadyWords().profanityList.contains(badWord);
}

std::string ProfanityFilter::FilterBadWords(std::string_view inputText) {
    return ReadyWords().filter.Mask(inputText, replaceString);
}

}
