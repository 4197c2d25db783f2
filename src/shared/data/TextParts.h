#pragma once

#include <string_view>
#include <vector>

namespace tolvex {

// Splits a text at any of the separators; leaves out empty parts.
inline std::vector<std::string_view> TextParts(std::string_view text, std::string_view separators) {
    std::vector<std::string_view> parts;
    while (true) {
        const std::size_t begin = text.find_first_not_of(separators);
        if (begin == std::string_view::npos) return parts;
        text.remove_prefix(begin);
        parts.push_back(text.substr(0, text.find_first_of(separators)));
        text.remove_prefix(parts.back().size());
    }
}

}
