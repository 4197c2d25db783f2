/*
 * Describes the arena fight rows and the table's own settings, and scales a fight's reward for the
 * player's cohorts.
 */
#include "shared/tables/QuickFightGSI.h"

#include "shared/rules/RewardHelper.h"

namespace tolvex {

DESCRIBE(QuickFightGRSI) {
    MEMBER(0, NameEN);
    MEMBER(1, Price);
    MEMBER(2, Reward);
}
// These fields belong to the table as a whole, not to a row.
DESCRIBE(QuickFightGSI) {
    MEMBER(1, NextOpponentPrice);
    MEMBER(2, RestingTime);
    MEMBER(3, CompleteRestingFee);
}
GRID(QuickFightGSI);

ItemIdCounts QuickFightGRSI::GetScaledRewards(const Cohorts& cohorts) const {
    return RewardHelper::GetScaledCurrency(Reward, cohorts);
}

}
