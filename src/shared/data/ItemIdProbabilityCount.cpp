/*
 * Converts a loot table entry to and from three comma-separated parts. The two directions scale
 * the probability differently, so text from ToText is not meant for FromText.
 */
#include "shared/data/ItemIdProbabilityCount.h"

#include "base/core/ValueText.h"
#include "shared/data/TextParts.h"

namespace tolvex {

std::string ItemIdProbabilityCount::ToText() const {
    return std::to_string(ItemId) + "," + WriteText(Probability()) + "," + std::to_string(Count);
}

std::optional<ItemIdProbabilityCount> ItemIdProbabilityCount::FromText(std::string_view text) {
    const auto parts = TextParts(text, ",");
    ItemIdProbabilityCount entry;
    // Fails when a part is missing or unreadable; parts after the third are ignored.
    if (parts.size() < 3 || !ReadText(TypeOf<std::int16_t>, &entry.ItemId, parts[0]) ||
        !ReadText(TypeOf<std::int16_t>, &entry.ProbabilityShort, parts[1]) ||
        !ReadText(TypeOf<std::int16_t>, &entry.Count, parts[2]))
        return std::nullopt;
    return entry;
}

}
