#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

// Text is UTF-8, and its length counts code points. Bytes that are no UTF-8 count as one U+FFFD each.
namespace tolvex::Text {

std::size_t Length(std::string_view text);
// `count` code points from `start` on; what lies beyond the end is left out.
std::string_view Part(std::string_view text, std::size_t start, std::size_t count = std::string_view::npos);

// Takes the first code point off the front of a text that is not empty.
char32_t TakeCodePoint(std::string_view& text);
void Append(std::string& text, char32_t codePoint);
std::u32string CodePoints(std::string_view text);
std::string FromCodePoints(std::u32string_view codePoints);
bool IsValid(std::string_view text);

bool IsWhiteSpace(char32_t codePoint);
// True for a text that is empty or holds only white space, of any script.
bool IsBlank(std::string_view text);
std::string_view Trim(std::string_view text);
std::string_view TrimStart(std::string_view text);
std::string_view TrimEnd(std::string_view text);

// Cuts at every separator; empty parts are kept, and a text without separator is one part.
std::vector<std::string_view> Split(std::string_view text, char separator);
std::vector<std::string_view> Split(std::string_view text, std::string_view separator);
std::string Replace(std::string_view text, std::string_view wanted, std::string_view replacement);
// What somebody wrote for others, as one line that cannot disturb the text around it: line breaks and tabs become blanks;
// other control characters, those that turn the reading direction, and blanks without width are left out.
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

// Letter case by the rules that belong to no language; a culture has its own.
std::string ToUpper(std::string_view text);
std::string ToLower(std::string_view text);
bool EqualsIgnoringCase(std::string_view a, std::string_view b);

// Only the letters A to Z change; for names in files and protocols.
std::string ToLowerAscii(std::string_view text);

}
