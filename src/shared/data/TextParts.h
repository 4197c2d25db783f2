#pragma once

#include <string_view>
#include <vector>

namespace tolvex {

enum class EmptyParts { Keep, Drop };

// Cuts a text at every character of `separators`.
inline std::vector<std::string_view> SplitText(std::string_view text, std::string_view separators, EmptyParts empty) {
    std::vector<std::string_view> parts;
    while (true) {
        const std::size_t end = text.find_first_of(separators);
        const std::string_view part = text.substr(0, end);
        if (!part.empty() || empty == EmptyParts::Keep) parts.push_back(part);
        if (end == std::string_view::npos) return parts;
        text.remove_prefix(end + 1);
    }
}

}
