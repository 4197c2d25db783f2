/*
 * Converts sets of layers to text and back, with names separated by spaces.
 */
#include "base/engine/Layer.h"

#include <bit>
#include <sstream>

namespace tolvex {

std::string Layers::ToText() const {
    if (mask == AllLayers) return "All";
    std::string text;
    // Clearing the lowest set bit each time lists layers in ascending order: 0x300 gives
    // "GymShadow Gym".
    for (LayerMask rest = mask; rest != 0; rest &= rest - 1)
        text += (text.empty() ? "" : " ") + Enumeration::Name(static_cast<Layer>(std::countr_zero(rest)));
    return text;
}

std::optional<Layers> Layers::FromText(std::string_view text) {
    if (text == "All") return Layers();
    Layers layers(LayerMask{0});
    std::istringstream names{std::string(text)};
    for (std::string name; names >> name;) {
        const auto layer = Enumeration::Parse<Layer>(name);
        // The mask has 32 bits, and shifting by more than 31 is undefined.
        if (!layer || static_cast<std::uint32_t>(*layer) > 31) return std::nullopt;
        layers.mask |= MaskOf(*layer);
    }
    return layers;
}

}
