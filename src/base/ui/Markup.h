#pragma once

#include "base/engine/Math.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace tolvex::ui {

// A text without its markup, and the colours of its parts.
struct MarkedText {
    struct Span {
        std::uint32_t begin; // first byte in the plain text
        std::optional<Color> color;
        bool asGiven = false; // ignores the label's gradient
    };

    std::string plain;
    std::vector<Span> spans; // in ascending order; the first begins at 0
};

namespace Markup {

// [RRGGBB] and [RRGGBBAA] start a colour, [-] returns to the previous one, [c] and [/c] enclose a part without
// gradient. Unknown tags stay in the text.
MarkedText Read(std::string_view text);

// Makes a text safe to show in a label without markup: for names that other players chose.
std::string Escape(std::string_view text);

}

}
