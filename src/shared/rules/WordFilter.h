#pragma once

#include <cstddef>
#include <limits>
#include <map>
#include <string>
#include <string_view>

namespace tolvex {

// Finds the words of a list if they appear as whole words; ignores case. The words form a tree of letters, so the
// length of the list doesn't affect the speed.
class WordFilter {
public:
    void Add(std::string_view word);

    bool Finds(std::string_view text) const { return Mask(text, "") != text; }
    // Replaces each word with the mask.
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
