#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

// Text is UTF-8; lengths are in code points. Each invalid byte counts as one U+FFFD.
namespace tolvex::Text {

std::size_t Length(std::string_view text);
// The first `count` code points, or the whole text if it is shorter.
std::string_view Beginning(std::string_view text, std::size_t count);

// Removes and returns the first code point; the text must not be empty.
char32_t TakeCodePoint(std::string_view& text);
void Append(std::string& text, char32_t codePoint);
std::u32string CodePoints(std::string_view text);
std::string FromCodePoints(std::u32string_view codePoints);
bool IsValid(std::string_view text);

bool IsWhiteSpace(char32_t codePoint);
// True if the text is empty or has only white space of any script.
bool IsBlank(std::string_view text);
std::string_view Trim(std::string_view text);
std::string_view TrimStart(std::string_view text);
std::string_view TrimEnd(std::string_view text);

// Splits at every separator and keeps empty parts; a text without separator is one part.
std::vector<std::string_view> Split(std::string_view text, char separator);
std::vector<std::string_view> Split(std::string_view text, std::string_view separator);
std::string Replace(std::string_view text, std::string_view wanted, std::string_view replacement);
// Makes text from a user safe to show within other text: on one line, with spaces in place of line breaks and tabs, and
// without other control characters, direction marks and zero-width spaces.
std::string OnOneLine(std::string_view text);

template<class Texts>
std::string Join(const Texts& texts, std::string_view separator) {
    std::string joined;
    bool first = true;
    for (const auto& text : texts) {
        if (!first) joined += separator;
        first = false;
        joined += text;
    }
    return joined;
}

// Upper and lower case without the rules of a language; for these, use Culture.
std::string ToUpper(std::string_view text);
std::string ToLower(std::string_view text);
bool EqualsIgnoringCase(std::string_view a, std::string_view b);

// Changes only A to Z; for names in files and protocols.
std::string ToLowerAscii(std::string_view text);

}
