#pragma once

#include <string>
#include <string_view>

namespace tolvex {

// Finds the curse words of the static data in a text, even inside other words.
class StringHelper {
public:
    static bool ContainsBadWords(std::string_view text);
    // Replaces each curse word with "***". The words are patterns: "id.?iot" also finds "id-iot".
    static std::string FilterBadWords(std::string_view text);
};

}
