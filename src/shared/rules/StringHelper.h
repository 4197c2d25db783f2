#pragma once

#include <string>
#include <string_view>

namespace tolvex {

// Looks for the curse words of the static data anywhere in a text, also within other words.
class StringHelper {
public:
    static bool ContainsBadWords(std::string_view text);
    // Puts "***" in the place of each. The words are patterns: "id.?iot" also finds "id-iot".
    static std::string FilterBadWords(std::string_view text);
};

}
