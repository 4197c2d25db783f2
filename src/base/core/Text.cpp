/*
 * Reads and writes UTF-8 with ICU. Counting, cutting and trimming all go through TakeCodePoint,
 * which shortens a view from the front, so they don't cut through a valid character. Splitting
 * searches bytes instead. Only the language-neutral case functions convert the whole text to
 * UTF-16. Functions that return views don't copy, so the text must stay alive.
 */
#include "base/core/Text.h"

#include "base/core/NameCharacters.h"

#include <algorithm>
#include <unicode/locid.h>
#include <unicode/uchar.h>
#include <unicode/unistr.h>
#include <unicode/utf8.h>

namespace tolvex {

namespace {

template<class Separator>
std::vector<std::string_view> SplitAt(std::string_view text, Separator separator, std::size_t width) {
    std::vector<std::string_view> parts;
    while (true) {
        // A width of 0 means an empty separator, which would be found at the start forever; the
        // text then stays one part. Otherwise "a,,b" gives "a", "" and "b", and "a," ends with an
        // empty part.
        const auto place = width ? text.find(separator) : std::string_view::npos;
        parts.push_back(text.substr(0, place));
        if (place == std::string_view::npos) return parts;
        text.remove_prefix(place + width);
    }
}

icu::UnicodeString Utf16(std::string_view text) {
    return icu::UnicodeString::fromUTF8({text.data(), static_cast<std::int32_t>(text.size())});
}

std::string Utf8(const icu::UnicodeString& text) {
    std::string narrow;
    text.toUTF8String(narrow);
    return narrow;
}

}

char32_t Text::TakeCodePoint(std::string_view& text) {
    // No character is longer than U8_MAX_LENGTH bytes, so a short window is enough, and its length
    // fits ICU's 32-bit index however long the text is.
    const auto length = static_cast<std::int32_t>(std::min<std::size_t>(text.size(), U8_MAX_LENGTH));
    std::int32_t next = 0;
    UChar32 codePoint = 0;
    // Moves `next` by at least one byte even for invalid input, which is what ends the loops that
    // call this function.
    U8_NEXT_OR_FFFD(reinterpret_cast<const std::uint8_t*>(text.data()), next, length, codePoint);
    text.remove_prefix(static_cast<std::size_t>(next));
    return static_cast<char32_t>(codePoint);
}

std::size_t Text::Length(std::string_view text) {
    std::size_t length = 0;
    for (; !text.empty(); ++length)
        TakeCodePoint(text);
    return length;
}

std::string_view Text::Beginning(std::string_view text, std::size_t count) {
    std::string_view rest = text;
    for (; count > 0 && !rest.empty(); --count)
        TakeCodePoint(rest);
    // What was taken is the difference in bytes: the first 2 code points of "añb" are 3 bytes.
    return text.substr(0, text.size() - rest.size());
}

void Text::Append(std::string& text, char32_t codePoint) {
    std::uint8_t bytes[U8_MAX_LENGTH];
    std::int32_t length = 0;
    UBool failed = false;
    U8_APPEND(bytes, length, U8_MAX_LENGTH, static_cast<UChar32>(codePoint), failed);
    // Surrogates and values above 0x10FFFF can't be encoded. The replacement character can, so
    // this calls itself only once.
    if (failed) return Append(text, U'\uFFFD');
    text.append(reinterpret_cast<const char*>(bytes), static_cast<std::size_t>(length));
}

std::u32string Text::CodePoints(std::string_view text) {
    std::u32string codePoints;
    while (!text.empty())
        codePoints += TakeCodePoint(text);
    return codePoints;
}

std::string Text::FromCodePoints(std::u32string_view codePoints) {
    std::string text;
    for (char32_t codePoint : codePoints)
        Append(text, codePoint);
    return text;
}

bool Text::IsValid(std::string_view text) {
    const auto* bytes = reinterpret_cast<const std::uint8_t*>(text.data());
    std::size_t next = 0;
    while (next < text.size()) {
        UChar32 codePoint = 0;
        // Unlike the macro in TakeCodePoint, this one reports an error as a negative value, so a
        // genuine U+FFFD in the text still counts as valid.
        U8_NEXT(bytes, next, text.size(), codePoint);
        if (codePoint < 0) return false;
    }
    return true;
}

bool Text::IsWhiteSpace(char32_t codePoint) {
    return u_isUWhiteSpace(static_cast<UChar32>(codePoint));
}

bool Text::IsBlank(std::string_view text) {
    return TrimStart(text).empty();
}

std::string_view Text::Trim(std::string_view text) {
    return TrimEnd(TrimStart(text));
}

std::string_view Text::TrimStart(std::string_view text) {
    while (!text.empty()) {
        std::string_view rest = text;
        // Reads from a copy, so that the first character that isn't white stays in `text`.
        if (!IsWhiteSpace(TakeCodePoint(rest))) break;
        text = rest;
    }
    return text;
}

std::string_view Text::TrimEnd(std::string_view text) {
    // The byte position behind the last character that isn't white. The scan runs forwards over
    // the whole text: for "a b " it becomes 1, then 3. If all is white it stays 0 and the result
    // is empty.
    std::size_t end = 0;
    for (std::string_view rest = text; !rest.empty();) {
        const bool white = IsWhiteSpace(TakeCodePoint(rest));
        if (!white) end = text.size() - rest.size();
    }
    return text.substr(0, end);
}

std::vector<std::string_view> Text::Split(std::string_view text, char separator) {
    return SplitAt(text, separator, 1);
}

std::vector<std::string_view> Text::Split(std::string_view text, std::string_view separator) {
    return SplitAt(text, separator, separator.size());
}

std::string Text::Replace(std::string_view text, std::string_view wanted, std::string_view replacement) {
    // The replacement isn't searched again, and an empty `wanted` leaves the text as it is.
    // Replacing "aa" in "aaa" by "b" gives "ba".
    return Join(Split(text, wanted), replacement);
}

std::string Text::OnOneLine(std::string_view text) {
    const auto isWithin = [](char32_t c, char32_t first, char32_t last) { return c >= first && c <= last; };
    std::string line;
    NameCharacters::MarkCount marks;
    while (!text.empty()) {
        const char32_t c = TakeCodePoint(text);
        // Must be tested before `isUnseen`, which also covers these control characters but would
        // drop them without a space. CRLF becomes two spaces.
        const bool breaks = isWithin(c, '\t', '\r') || c == 0x85 || isWithin(c, 0x2028, 0x2029);
        const bool turns = isWithin(c, 0x202A, 0x202E) || isWithin(c, 0x2066, 0x2069);
        const bool isUnseen = c < ' ' || isWithin(c, 0x7F, 0x9F) || c == 0x200B || c == 0x2060 || c == 0xFEFF;
        // Asked for every code point in order, including those that are dropped for another
        // reason.
        const bool isReadable = marks.Add(c);
        if (breaks)
            line += ' ';
        else if (!turns && !isUnseen && isReadable)
            Append(line, c);
    }
    return line;
}

std::string Text::ToUpper(std::string_view text) {
    // The root locale keeps the result independent of the system's language: "i" becomes "I" even
    // in Turkish. The length can change, as "ß" becomes "SS".
    return Utf8(Utf16(text).toUpper(icu::Locale::getRoot()));
}

std::string Text::ToLower(std::string_view text) {
    return Utf8(Utf16(text).toLower(icu::Locale::getRoot()));
}

bool Text::EqualsIgnoringCase(std::string_view a, std::string_view b) {
    // Folding is more than lower case: "Straße" equals "STRASSE".
    return Utf16(a).caseCompare(Utf16(b), U_FOLD_CASE_DEFAULT) == 0;
}

std::string Text::ToLowerAscii(std::string_view text) {
    std::string lower(text);
    // All bytes of a longer UTF-8 character are above 0x7F, so changing single bytes can't damage
    // one.
    for (char& c : lower)
        if (c >= 'A' && c <= 'Z') c = static_cast<char>(c - 'A' + 'a');
    return lower;
}

}
