#pragma once

#include "shared/tables/ItemGSI.h"

#include <map>
#include <optional>
#include <string>
#include <utility>

namespace tolvex {

// Data about a machine for animators.
struct AnimatedItemBuilder {
    std::int16_t ItemID = 0;

    // Null for an item that isn't in the table.
    RowPointer<ItemGRSI> GetCurrentStorageItem() const;
    // The name used for its animation files: "2_HeavyBag_t1_v1", from its ID, name, tier and the version of the tables.
    std::optional<std::string> GetCurrentStorageItemAnimationName() const;
    // Width and depth in cells of one metre. An item without a model uses that of a lower tier.
    std::pair<int, int> GetCells() const;
    // Names by skill ID. The first row of each skill counts.
    static std::map<std::uint8_t, std::string> GetTrainingTypeNames();
};

}
