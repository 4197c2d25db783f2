/*
 * Turns a template's text into a colour: a name is replaced by its value in the palette, and that
 * value or any other text goes through Color::FromText. Names must match exactly, including their
 * case. An Ink keeps only the colour, so ToText can't return the name.
 */
#include "base/ui/Ink.h"

#include <algorithm>
#include <array>

namespace tolvex::ui {

namespace {

struct Named {
    std::string_view name;
    std::string_view value;
};

// Eight digits include the opacity: `panel` ends in EB, which lets a little of the background
// through.
constexpr std::array Palette{
    Named{"text", "F2F5F8"},    Named{"secondary", "BAC4D0"}, Named{"disabled", "5F6B7A"},
    Named{"accent", "FFC24B"},  Named{"onAccent", "1A1304"},  Named{"ground", "0E1116"},
    Named{"panel", "141921EB"}, Named{"raised", "222A36"},    Named{"popup", "171D26"},
    Named{"quiet", "2B3441"},   Named{"line", "2B3441"},      Named{"strongLine", "3A4656"},
    Named{"good", "63CF8E"},    Named{"bad", "FF7A6B"},       Named{"info", "9FC3FF"},
    Named{"special", "E69BFF"}, Named{"common", "98A5B5"},    Named{"rare", "4AA3FF"},
    Named{"epic", "B06BFF"},    Named{"legendary", "FFB020"}, Named{"white", "FFFFFF"},
    Named{"black", "000000"},   Named{"clear", "FFFFFF00"},
};

}

std::string Ink::ToText() const {
    return Color::ToText();
}

std::optional<Ink> Ink::FromText(std::string_view text) {
    const auto found = std::ranges::find(Palette, text, &Named::name);
    const auto color = Color::FromText(found == Palette.end() ? text : found->value);
    return color ? std::optional<Ink>(*color) : std::nullopt;
}

Color Ink::Named(std::string_view name) {
    return FromText(name).value_or(Color());
}

}
