#pragma once

#include "shared/enums/AssetGroupType.h"

#include <cstdint>
#include <string>
#include <vector>

namespace tolvex {

struct AssetEntry;

// Assets that belong together: a brand, a loot box, a VIP tier, or clothes for one gender.
struct AssetGroup {
    std::int32_t Id = 0;
    AssetGroupType GroupType{};
    std::string GroupName;
    std::vector<const AssetEntry*> AssetEntries;
};

}
