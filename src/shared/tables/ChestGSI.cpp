/*
 * Lists the stored columns of a chest and scales its countable rewards for a player's cohorts;
 * customization items aren't part of that scaling.
 */
#include "shared/tables/ChestGSI.h"

#include "shared/rules/RewardHelper.h"

namespace tolvex {

DESCRIBE(ChestGRSI) {
    MEMBER(0, RewardCountableItems);
    MEMBER(1, RewardCustomizationItems);
    MEMBER(2, Price);
    MEMBER(3, RequiredItemIdCount);
    MEMBER(4, OneTimeOnly);
}
GRID(ChestGSI);

ItemIdCounts ChestGRSI::GetScaledRewards(const Cohorts& cohorts) const {
    return RewardHelper::GetScaledCurrency(RewardCountableItems, cohorts);
}

}
