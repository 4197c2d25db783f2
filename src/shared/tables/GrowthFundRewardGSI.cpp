/*
 * Describes the reward steps and lets a cohort override switch them on or off.
 */
#include "shared/tables/GrowthFundRewardGSI.h"

#include "shared/tables/CohortOverrideGSI.h"

namespace tolvex {

DESCRIBE(GrowthFundRewardGRSI) {
    MEMBER(0, IapId);
    MEMBER(1, LocKey);
    MEMBER(2, Level);
    MEMBER(3, Requirement);
    MEMBER(4, Reward);
    MEMBER(5, RequiredUnlock);
    MEMBER(6, Enabled);
}
GRID(GrowthFundRewardGSI);

void GrowthFundRewardGRSI::Override(const CohortOverrideGRSI& change) {
    // Only 1 enables the step; 0, 2 or another number disables it.
    if (change.Property == "Enabled") Enabled = change.IntValue() == 1;
}

}
