#include "shared/tables/QuickFightGSI.h"

#include "shared/rules/RewardHelper.h"

namespace tolvex {

DESCRIBE(QuickFightGRSI) {
    d.Member(0, "NameEN", &QuickFightGRSI::NameEN)
        .Member(1, "Price", &QuickFightGRSI::Price)
        .Member(2, "Reward", &QuickFightGRSI::Reward);
}
DESCRIBE(QuickFightGSI) {
    d.Member(1, "NextOpponentPrice", &QuickFightGSI::NextOpponentPrice)
        .Member(2, "RestingTime", &QuickFightGSI::RestingTime)
        .Member(3, "CompleteRestingFee", &QuickFightGSI::CompleteRestingFee);
}
GRID(QuickFightGSI);

ItemIdCounts QuickFightGRSI::GetScaledRewards(const Cohorts& cohorts) const {
    return RewardHelper::GetScaledCurrency(Reward, cohorts);
}

}
