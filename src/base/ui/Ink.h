#pragma once

#include "base/engine/Math.h"

#include <string>
#include <string_view>

namespace tolvex::ui {

// A colour in a template: a name of the game's palette ("accent", "secondary"), or RRGGBB or RRGGBBAA.
struct Ink : Color {
    Ink() = default;
    Ink(Color color) : Color(color) {}

    std::string ToText() const;
    static std::optional<Ink> FromText(std::string_view text);
    // A colour of the palette; white for an unknown name.
    static Color Named(std::string_view name);
};

}
