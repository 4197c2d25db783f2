#include "shared/tables/ChestGSI.h"

#include "shared/rules/RewardHelper.h"

namespace tolvex {

DESCRIBE(ChestGRSI) {
    d.Member(0, "RewardCountableItems", &ChestGRSI::RewardCountableItems)
        .Member(1, "RewardCustomizationItems", &ChestGRSI::RewardCustomizationItems)
        .Member(2, "Price", &ChestGRSI::Price)
        .Member(3, "RequiredItemIdCount", &ChestGRSI::RequiredItemIdCount)
        .Member(4, "OneTimeOnly", &ChestGRSI::OneTimeOnly);
}
GRID(ChestGSI);

ItemIdCounts ChestGRSI::GetScaledRewards(const Cohorts& cohorts) const {
    return RewardHelper::GetScaledCurrency(RewardCountableItems, cohorts);
}

}
