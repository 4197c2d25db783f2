/*
 * Names what an asset group is based on; zero means Brand, not a missing group.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(AssetGroupType, std::int32_t, Brand = 0, LootBox = 1, Tier = 2, AssetType = 3, Event = 4, Vip = 5);

}
