/*
 * Declares the VIP levels with the points that each one needs, and the lookups from points to
 * level.
 */
#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// The key is the level.
struct VipLevelGRSI : GridRowStorageItem {
    DESCRIBED(VipLevelGRSI)

    std::string LocKey;
    std::int64_t Points = 0;

    std::string Name() const { return Localise(LocKey, "Name"); }
};

class VipLevelGSI : public IntStaticGSI<StorageKeyType::VipLevels, VipLevelGRSI> {
public:
    // 0 below the first level.
    std::int32_t GetVipLevel(std::int32_t vipPoints) const;
    // The level that needs the most points; 0 for an empty grid.
    std::int32_t GetMaxLevel() const;

private:
    RowPointer<VipLevelGRSI> Highest(std::int64_t points) const;
};

}
