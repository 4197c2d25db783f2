#pragma once

#include "base/core/Text.h"
#include "base/core/ValueText.h"

#include <string>
#include <string_view>
#include <vector>

namespace tolvex {

namespace StringExtension {

// Removes empty lines, and white space at both ends.
std::string RemoveEmptyLines(std::string_view text);

}

namespace StringExtensions {

// Splits a long text into pieces of at most `maxSubStringSize` characters. All but the first begin with `prepend`, all
// but the last end with `append`. A blank text gives no pieces.
std::vector<std::string> ToSubstrings(std::string_view text, int maxSubStringSize, std::string_view prepend = {},
                                      std::string_view append = {});

// These remove all repetitions.
std::string_view TrimStart(std::string_view text, std::string_view prefix);
std::string_view TrimEnd(std::string_view text, std::string_view suffix);
inline std::string_view Trim(std::string_view text, std::string_view affix) {
    return TrimEnd(TrimStart(text, affix), affix);
}

// Splits at LF, CR or CRLF; a line break at the end adds no empty line.
std::vector<std::string_view> SplitToLines(std::string_view text);

// One value for each part. Throws a FormatError for an invalid one.
template<class T>
std::vector<T> SplitToArray(std::string_view text, char separator);

}

namespace StringExtensions::Detail {
[[noreturn]] void RefusePart(std::string_view part);
}

template<class T>
std::vector<T> StringExtensions::SplitToArray(std::string_view text, char separator) {
    std::vector<T> values;
    for (const std::string_view part : Text::Split(text, separator)) {
        auto value = ReadText<T>(part);
        if (!value) Detail::RefusePart(part);
        values.push_back(*std::move(value));
    }
    return values;
}

}
