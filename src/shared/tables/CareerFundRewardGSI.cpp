/*
 * Describes the steps of the career fund and lets a cohort override switch them on or off.
 */
#include "shared/tables/CareerFundRewardGSI.h"

#include "shared/tables/CohortOverrideGSI.h"

namespace tolvex {

DESCRIBE(CareerFundRewardGRSI) {
    MEMBER(0, IapId);
    MEMBER(1, LocKey);
    MEMBER(2, Level);
    MEMBER(3, Requirement);
    MEMBER(4, Reward);
    MEMBER(5, PremiumReward);
    MEMBER(6, RequiredUnlock);
    MEMBER(7, Enabled);
    MEMBER(8, PremiumAssetContents);
}
GRID(CareerFundRewardGSI);

void CareerFundRewardGRSI::Override(const CohortOverrideGRSI& change) {
    // Only 1 enables the step; 0, 2 and other numbers disable it.
    if (change.Property == "Enabled") Enabled = change.IntValue() == 1;
}

}
