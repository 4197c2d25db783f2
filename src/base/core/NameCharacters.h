#pragma once

#include <cstddef>
#include <string_view>

// The characters of the names that players choose: the letters of the Latin, Greek, Cyrillic, Hebrew, Arabic, Thai, Lao and
// Japanese syllable scripts, the digits 0 to 9, and the few others that a kind of name takes besides.
namespace tolvex::NameCharacters {

inline constexpr std::u32string_view AllowedChars = U" .-'"; // of people and gyms, and of the tags of teams
inline constexpr std::u32string_view AllowedTeamNameChars = U" ";

bool IsDigit(char32_t c);
// What cannot be seen is no letter: two names would look the same.
bool IsLetter(char32_t c);
bool Include(char32_t c, std::u32string_view others = {});
// True when a text holds nothing else.
bool Make(std::string_view text, std::u32string_view others);
// Besides, it is not too long, and has only single blanks between its words.
bool IsName(std::string_view text, std::size_t longest, std::u32string_view others = AllowedChars);

}
