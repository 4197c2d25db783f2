/*
 * Describes perk tiers and finds the unlock points of one.
 */
#include "shared/tables/ManagerPerksTiersGSI.h"

#include "base/core/Errors.h"

namespace tolvex {

DESCRIBE(ManagerPerksTiersGRSI) {
    MEMBER(0, UnlockPoints);
}
GRID(ManagerPerksTiersGSI);

std::int16_t ManagerPerksTiersGSI::getUnlockPointsForTier(int tier) const {
    // The key is compared with the whole int, so tier 257 isn't cut to a byte and taken for tier
    // 1.
    const auto row = First([&](const ManagerPerksTiersGRSI& candidate) { return candidate.InnerKey() == tier; });
    if (!row) throw OutOfRangeError("tier", "There is no perk tier " + std::to_string(tier) + ".");
    return row->UnlockPoints;
}

}
