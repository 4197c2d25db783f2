#pragma once

#include <cstddef>
#include <string_view>

// The characters allowed in names that players choose: Latin, Greek, Cyrillic, Hebrew, Arabic, Thai, Lao and Japanese
// kana letters, the digits 0 to 9, and a few others for each kind of name.
namespace tolvex::NameCharacters {

inline constexpr std::u32string_view AllowedChars = U" .-'"; // in names of people and gyms, and in team tags
inline constexpr std::u32string_view AllowedTeamNameChars = U" ";

bool IsDigit(char32_t c);
// Invisible characters aren't letters: otherwise two names could look the same.
bool IsLetter(char32_t c);
bool IsAllowed(char32_t c, std::u32string_view others = {});

// Counts the accents and vowel signs on each letter of a text. No language needs more than three, and a pile of them
// would be drawn over the lines above.
class MarkCount {
public:
    bool Add(char32_t c); // false for a mark that is too much

private:
    static constexpr int most = 3;
    int count = 0;
};

bool AreAllowed(std::string_view text, std::u32string_view others);
// Also checks the length, and that only single spaces separate the words.
bool IsName(std::string_view text, std::size_t longest, std::u32string_view others = AllowedChars);

}
