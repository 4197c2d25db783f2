#pragma once

#include "base/engine/Math.h"

#include <string>
#include <string_view>

namespace tolvex::ui {

// A colour as templates write it: by its name in the game's palette ("accent", "secondary"), or as RRGGBB or RRGGBBAA.
struct Ink : Color {
    Ink() = default;
    Ink(Color color) : Color(color) {}

    std::string ToText() const;
    static std::optional<Ink> FromText(std::string_view text);
    // A colour of the palette; white for a name that it lacks.
    static Color Named(std::string_view name);
};

}
