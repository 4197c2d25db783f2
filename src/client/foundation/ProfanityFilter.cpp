#include "client/foundation/ProfanityFilter.h"

#include "base/core/Process.h"
#include "base/core/Text.h"

#include <algorithm>
#include <limits>
#include <map>
#include <set>
#include <unicode/uchar.h>

namespace tolvex {

namespace {

// What a word is made of: letters with their marks, digits, and connectors like the underscore.
bool IsWordCharacter(char32_t c) {
    constexpr std::uint32_t wordCategories = U_GC_L_MASK | U_GC_M_MASK | U_GC_ND_MASK | U_GC_PC_MASK;
    return (U_GET_GC_MASK(static_cast<UChar32>(c)) & wordCategories) != 0;
}

char32_t Fold(char32_t c) {
    return static_cast<char32_t>(u_foldCase(static_cast<UChar32>(c), U_FOLD_CASE_DEFAULT));
}

// All words in one tree of letters, so that a text is read once however long the list is.
class WordTree {
public:
    void Add(std::string_view word) {
        Node* node = &root;
        for (const char32_t c : Text::CodePoints(word))
            node = &node->next[Fold(c)];
        node->number = std::min(node->number, count++);
    }

    // The length of the word that begins at this place and ends at the end of a word; 0 when there is none. Of several
    // the one that the list names first.
    std::size_t Match(std::u32string_view text, std::size_t start) const {
        const Node* node = &root;
        std::size_t best = NoWord;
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

    static bool IsBoundary(std::u32string_view text, std::size_t place) {
        const bool before = place > 0 && IsWordCharacter(text[place - 1]);
        const bool behind = place < text.size() && IsWordCharacter(text[place]);
        return before != behind;
    }

private:
    static constexpr std::size_t NoWord = std::numeric_limits<std::size_t>::max();
    struct Node {
        std::map<char32_t, Node> next;
        std::size_t number = NoWord;
    };
    Node root;
    std::size_t count = 0;
};

struct Words {
    Question<std::vector<std::string>> wordsProvider;
    bool hasBadWordsSet = false;
    std::set<std::string, std::less<>> profanityList;
    WordTree tree;
};

const Words& ReadyWords() {
    auto& words = Process::Get<Words>();
    if (words.hasBadWordsSet || !words.wordsProvider) return words;
    words.hasBadWordsSet = true;
    for (const std::string& word : words.wordsProvider())
        if (!word.empty() && words.profanityList.insert(word).second) words.tree.Add(word);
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
    const WordTree& tree = ReadyWords().tree;
    const std::u32string text = Text::CodePoints(inputText);
    std::string filtered;
    for (std::size_t i = 0; i < text.size();) {
        const std::size_t length = WordTree::IsBoundary(text, i) ? tree.Match(text, i) : 0;
        if (length > 0)
            filtered += replaceString;
        else
            Text::Append(filtered, text[i]);
        i += std::max<std::size_t>(length, 1);
    }
    return filtered;
}

}
