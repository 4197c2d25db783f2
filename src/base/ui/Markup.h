#pragma once

#include "base/engine/Math.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace tolvex::ui {

// A text without its markup, and the colours that this gave its parts.
struct MarkedText {
    struct Span {
        std::uint32_t begin; // the byte of the plain text from which it holds
        std::optional<Color> color;
        bool asGiven = false; // not shaded by the label's gradient
    };

    std::string plain;
    std::vector<Span> spans; // ascending; the first begins at 0
};

namespace Markup {

// [RRGGBB] and [RRGGBBAA] begin a colour, [-] goes back to the one before, [c] and [/c] set a part apart. What is no tag
// stays as it is.
MarkedText Read(std::string_view text);

// The text with nothing in it that a label would take for markup: for names that other players chose.
std::string Escape(std::string_view text);

}

}
