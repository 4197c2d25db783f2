#pragma once

#include <cstddef>
#include <limits>
#include <map>
#include <string>
#include <string_view>

namespace tolvex {

// Finds the words of a list where they stand by themselves, in any letter case. All of them lie in one tree of letters,
// so that a text is read once however long the list is.
class WordFilter {
public:
    void Add(std::string_view word);

    bool Finds(std::string_view text) const { return Mask(text, "") != text; }
    // The text with the mask in the place of each word.
    std::string Mask(std::string_view text, std::string_view mask) const;

private:
    static constexpr std::size_t noWord = std::numeric_limits<std::size_t>::max();
    struct Node {
        std::map<char32_t, Node> next;
        std::size_t number = noWord;
    };

    std::size_t Match(std::u32string_view text, std::size_t start) const;

    Node root;
    std::size_t count = 0;
};

}
