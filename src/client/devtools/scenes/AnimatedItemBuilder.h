#pragma once

#include "shared/tables/ItemGSI.h"

#include <map>
#include <optional>
#include <string>
#include <utility>

namespace tolvex {

// What those who animate a machine want to know of it.
struct AnimatedItemBuilder {
    std::int16_t ItemID = 0;

    // Null for an item that the table does not have.
    RowPointer<ItemGRSI> GetCurrentStorageItem() const;
    // Under which its animations are filed: "2_HeavyBag_t1_v1", from its id, name, tier and the version of the tables.
    std::optional<std::string> GetCurrentStorageItemAnimationName() const;
    // Along its front and its side, a metre each. One without a model takes as many as the usual thing.
    std::pair<int, int> GetCells() const;
    // By skill. The first row of a skill counts.
    static std::map<std::uint8_t, std::string> GetTrainingTypeNames();
};

}
