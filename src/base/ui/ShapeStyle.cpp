/*
 * Keeps a fixed table of named looks and finds them by name. Flat, Shaded and Lined shorten the
 * common entries; the others list their fields in the order of the struct and leave out the rest,
 * which keeps its defaults, such as the cut corners. Colors go through Ink::Named, as names or as
 * hex digits.
 */
#include "base/ui/ShapeStyle.h"

#include "base/ui/Ink.h"

#include <map>

namespace tolvex::ui {

namespace {

constexpr float Cut = 18;
constexpr float Line = 1.5F;

// The same color at top and bottom gives an even surface. The corners stay square unless a cut is
// passed.
ShapeStyle Flat(std::string_view color, float cut = 0) {
    return {Ink::Named(color), Ink::Named(color), cut};
}
ShapeStyle Shaded(std::string_view top, std::string_view bottom) {
    return {Ink::Named(top), Ink::Named(bottom), Cut};
}
// Fixes the line at 1.5. Styles with thicker lines, such as "focus" with 4, are therefore written
// out in full.
ShapeStyle Lined(std::string_view color, std::string_view line, float cut = Cut) {
    return {Ink::Named(color), Ink::Named(color), cut, Line, Ink::Named(line)};
}

// Some looks have two names: "whiteButton" equals "mainButton", and "darkButton" equals
// "quietButton". Change both entries of a pair to keep them alike.
std::map<std::string, ShapeStyle, std::less<>> MakeStyles() {
    const ShapeStyle accent{Ink::Named("accent"), Ink::Named("EFA426"), Cut};
    return {
        {"ground", {Ink::Named("18202C"), Ink::Named("0C0F14")}},
        {"panel", Shaded("2A3444E6", "141A23E6")},
        {"raisedPanel", Shaded("3A4656", "222A36")},
        {"lightPanel", Shaded("white", "C3D0DF")},
        {"selectedPanel", {Ink::Named("2A3444"), Ink::Named("141A23"), Cut, 3, Ink::Named("accent")}},
        {"popupPanel", Shaded("232C3A", "141A23")},
        {"field", Lined("0B0E13", "strongLine", 0)},
        {"selectedField", Lined("0B0E13", "accent", 0)},
        {"mainButton", accent},
        {"quietButton", Flat("quiet", Cut)},
        {"dangerButton", Shaded("F0594C", "D43C30")},
        {"openButton", Lined("clear", "strongLine")},
        {"bar", Flat("FFFFFF29")},
        {"barFill", {Ink::Named("white"), Ink::Named("C3D0DF")}},
        {"gainFill", {Ink::Named("FFBE45"), Ink::Named("F0A92E")}},
        {"shade", Flat("06070CCC")},
        {"headShade", {Ink::Named("06070CE6"), Ink::Named("06070C00")}},
        {"footShade", {Ink::Named("06070C00"), Ink::Named("06070CF2")}},
        {"white", Flat("white")},
        {"cutWhite", Flat("white", Cut)},
        {"frame", Lined("clear", "white")},
        {"keyFocus", {Ink::Named("clear"), Ink::Named("clear"), Cut, 4, Ink::Named("white")}},
        {"focus", {Ink::Named("clear"), Ink::Named("clear"), Cut, 4, Ink::Named("info")}},
        {"accentFocus", {Ink::Named("clear"), Ink::Named("clear"), Cut, 4, Ink::Named("accent")}},
        {"whiteButton", accent},
        {"darkButton", Flat("quiet", Cut)},
        {"tpb_fill", {Ink::Named("FFBE45"), Ink::Named("F0A92E")}},
        {"purple_stats_bar", {Ink::Named("E69BFF"), Ink::Named("B06BFF")}},
        {"cappedProgressBar", {Ink::Named("F0594C"), Ink::Named("D43C30")}},
    };
}

}

// The table is built on the first call and never changed, so the returned pointers stay valid
// while the program runs. `std::less<>` lets the search use the string_view without making a
// string. Upper and lower case must match.
const ShapeStyle* ShapeStyle::Find(std::string_view name) {
    static const std::map<std::string, ShapeStyle, std::less<>> styles = MakeStyles();
    const auto found = styles.find(name);
    return found == styles.end() ? nullptr : &found->second;
}

}
