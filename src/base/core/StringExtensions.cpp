/*
 * Cuts, trims and cleans UTF-8 text. Sizes of pieces are counted in code points, while the cuts
 * themselves are made in bytes. Trimming and splitting into lines return views into the caller's
 * text, which must outlive them; the other results are copies.
 */
#include "base/core/StringExtensions.h"

#include "base/core/Errors.h"
#include "base/core/Format.h"

#include <algorithm>

namespace tolvex {

namespace {

constexpr std::size_t MostPieces = 999;

}

std::string StringExtension::RemoveEmptyLines(std::string_view text) {
    std::string kept;
    for (char c : Text::Trim(text)) {
        // CR counts as a line break, so CRLF is a double break of which one is kept: "a\r\n\r\nb"
        // becomes "a\nb". A line of spaces isn't empty and stays.
        if (c == '\r') c = '\n';
        if (c != '\n' || !kept.ends_with('\n')) kept += c;
    }
    return kept;
}

std::vector<std::string> StringExtensions::ToSubstrings(std::string_view text, int maxSubStringSize,
                                                        std::string_view prepend, std::string_view append) {
    const auto length = static_cast<int>(Text::Length(text));
    const auto before = static_cast<int>(Text::Length(prepend));
    const auto behind = static_cast<int>(Text::Length(append));
    if (Text::IsBlank(text)) return {};
    if (maxSubStringSize >= length) return {std::string(text)};
    // A middle piece carries both affixes and needs room for at least one character of the text,
    // or the loop would not advance.
    if (maxSubStringSize < before + 1 + behind)
        throw OutOfRangeError("maxSubStringSize",
                              Format("maxSubStringSize is smaller than {0}.length ({1}) {2}.length ({3})+ 1", "prepend",
                                     before, "append", behind));

    std::vector<std::string> pieces;
    for (int start = 0; start < length;) {
        if (pieces.size() == MostPieces) throw InvalidOperationError("The text has too many pieces.");
        // With "abcdefghij", a size of 5, "." before and "-" behind, the pieces are "abcd-",
        // ".efg-" and ".hij". The last one needs no `append`, so whether the rest fits is decided
        // before its room is taken off.
        int size = maxSubStringSize - (start > 0 ? before : 0);
        const bool isLast = start + size >= length;
        if (!isLast) size -= behind;
        const std::string_view part = Text::Beginning(text, static_cast<std::size_t>(size));
        pieces.push_back(std::string(start > 0 ? prepend : "").append(part).append(isLast ? "" : append));
        text.remove_prefix(part.size());
        start += size;
    }
    return pieces;
}

std::string_view StringExtensions::TrimStart(std::string_view text, std::string_view prefix) {
    // Every text starts with an empty prefix, so without the first test this would never end.
    while (!prefix.empty() && text.starts_with(prefix))
        text.remove_prefix(prefix.size());
    return text;
}

std::string_view StringExtensions::TrimEnd(std::string_view text, std::string_view suffix) {
    while (!suffix.empty() && text.ends_with(suffix))
        text.remove_suffix(suffix.size());
    return text;
}

std::vector<std::string_view> StringExtensions::SplitToLines(std::string_view text) {
    std::vector<std::string_view> lines;
    while (!text.empty()) {
        const auto end = std::min(text.find_first_of("\r\n"), text.size());
        lines.push_back(text.substr(0, end));
        text.remove_prefix(end);
        // CRLF is taken as one break. In "a\n\nb" the second break gives an empty line in the
        // middle.
        if (!text.empty()) text.remove_prefix(text.starts_with("\r\n") ? 2 : 1);
    }
    return lines;
}

void StringExtensions::Detail::RefusePart(std::string_view part) {
    throw FormatError("\"" + std::string(part) + "\" is not a valid value of this type.");
}

}
