/*
 * Turns VIP points into a level through Highest, which compares Points and so needs no row order.
 */
#include "shared/tables/VipLevelGSI.h"

namespace tolvex {

DESCRIBE(VipLevelGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, Points);
}
GRID(VipLevelGSI);

RowPointer<VipLevelGRSI> VipLevelGSI::Highest(std::int64_t points) const {
    RowPointer<VipLevelGRSI> highest;
    for (const auto& [key, row] : Values())
        if (row->Points <= points && (!highest || row->Points >= highest->Points)) highest = row;
    return highest;
}

std::int32_t VipLevelGSI::GetVipLevel(std::int32_t vipPoints) const {
    const auto level = Highest(vipPoints);
    return level ? static_cast<std::int32_t>(level->InnerKey()) : 0;
}

std::int32_t VipLevelGSI::GetMaxLevel() const {
    // Every row is within this limit, so the result is the key of the row with the most Points.
    const auto level = Highest(INT64_MAX);
    return level ? static_cast<std::int32_t>(level->InnerKey()) : 0;
}

}
