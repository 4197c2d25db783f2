/*
 * Turns short descriptions of surfaces into a single corner colour. Red, green and blue hold the
 * colour, while alpha is split into two halves of four bits: the kind of surface above and the
 * wear below. Of resolves roles by tier and colours by name, and PrintOn repacks its result.
 * Shines and IsPadding read the kind back from alpha.
 */
#include "Finish.h"

#include <algorithm>
#include <cmath>
#include <sstream>
#include <stdexcept>

namespace tolvex {

namespace {

// Furniture.glsl uses the indices of this list.
constexpr std::array<std::string_view, 16> kinds{"plastic", "leather", "paint", "metal",  "brushed", "wood",
                                                 "rubber",  "cloth",   "vinyl", "leaf",   "glass",   "light",
                                                 "print",   "screen",  "stone", "overlay"};

std::size_t KindOf(UiColor made) {
    return made.a >> 4;
}

}

void Finish::AddRole(const std::string& name, std::vector<std::string> inEachTier) {
    // Of indexes this list with tier - 1 and doesn't check it, so the length is enforced here.
    if (inEachTier.size() != tiers) throw std::runtime_error(name + " needs a finish for each tier");
    roles[name] = std::move(inEachTier);
}

Color Finish::ColorOf(std::string_view text) const {
    const auto at = text.find_first_of("*~");
    const std::string_view name = text.substr(0, at);
    // Names defined by the object take precedence over reading the text as a colour.
    const auto named = colors.find(name);
    const auto color = named != colors.end() ? std::optional(named->second) : Color::FromText(name);
    if (!color) throw std::runtime_error("there is no colour " + std::string(text));
    if (at == std::string_view::npos) return *color;
    const float amount = std::stof(std::string(text.substr(at + 1)));
    // With "own*0.5" each channel is halved; with "own~0.4" the colour moves 40 percent of the way
    // to a pale grey.
    if (text[at] == '*') return *color * Color(amount, amount, amount);
    return Lerp(*color, Color(0.52F, 0.49F, 0.45F), amount);
}

UiColor Finish::Of(std::string_view text) const {
    std::istringstream words{std::string(text)};
    std::string kind;
    std::string color = "FFFFFF";
    float wear = 0;
    words >> kind;
    if (const auto role = roles.find(kind); role != roles.end()) {
        // A colour after a role replaces the role's own colour.
        std::string other;
        words >> other;
        // The text of a role must start with a kind, as roles aren't looked up again. Its wear
        // always applies, since only a colour is read after the role's name. The tier has to be
        // from 1 to 8.
        std::istringstream known(role->second[std::size_t(tier - 1)]);
        known >> kind >> color >> wear;
        if (!other.empty()) color = other;
    } else {
        words >> color >> wear;
    }
    const auto found = std::ranges::find(kinds, kind);
    if (found == kinds.end()) throw std::runtime_error("there is no material " + kind);
    UiColor made(ColorOf(color));
    // "leather 8E1D1B 0.4" has index 1 and a wear of 6 out of 15, which makes an alpha of 0x16.
    made.a = std::uint8_t((found - kinds.begin()) << 4 | std::lround(std::clamp(wear, 0.F, 1.F) * 15));
    return made;
}

UiColor Finish::PrintOn(std::string_view text) const {
    UiColor made = Of(text);
    // The kind "overlay" moves to the upper half and the kind underneath replaces the wear, so
    // printed leather becomes 0xF1. Shines and IsPadding are therefore false for prints.
    made.a = std::uint8_t(0xF0 | KindOf(made));
    return made;
}

bool Finish::Shines(UiColor made) {
    return kinds[KindOf(made)] == "light" || kinds[KindOf(made)] == "screen";
}

bool Finish::IsPadding(UiColor made) {
    return kinds[KindOf(made)] == "leather";
}

}
