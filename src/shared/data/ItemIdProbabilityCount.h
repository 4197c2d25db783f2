#pragma once

#include "base/core/Describe.h"

namespace tolvex {

// An entry of a loot table: an item, its probability and its amount.
struct ItemIdProbabilityCount {
    std::int16_t ItemId = 0;
    std::int16_t ProbabilityShort = 0; // in thousandths
    std::int16_t Count = 0;

    float Probability() const { return static_cast<float>(ProbabilityShort) / 1000.0F; }

    // Written as "5,0.25,1", with the probability as a fraction, but read as "5,250,1", in thousandths.
    std::string ToText() const;
    static std::optional<ItemIdProbabilityCount> FromText(std::string_view text);

    friend bool operator==(const ItemIdProbabilityCount&, const ItemIdProbabilityCount&) = default;
};

}
