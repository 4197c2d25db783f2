#include "shared/tables/CareerFundRewardGSI.h"

#include "shared/tables/CohortOverrideGSI.h"

namespace tolvex {

DESCRIBE(CareerFundRewardGRSI) {
    d.Member(0, "IapId", &CareerFundRewardGRSI::IapId)
        .Member(1, "LocKey", &CareerFundRewardGRSI::LocKey)
        .Member(2, "Level", &CareerFundRewardGRSI::Level)
        .Member(3, "Requirement", &CareerFundRewardGRSI::Requirement)
        .Member(4, "Reward", &CareerFundRewardGRSI::Reward)
        .Member(5, "PremiumReward", &CareerFundRewardGRSI::PremiumReward)
        .Member(6, "RequiredUnlock", &CareerFundRewardGRSI::RequiredUnlock)
        .Member(7, "Enabled", &CareerFundRewardGRSI::Enabled)
        .Member(8, "PremiumAssetContents", &CareerFundRewardGRSI::PremiumAssetContents);
}
GRID(CareerFundRewardGSI);

void CareerFundRewardGRSI::Override(const CohortOverrideGRSI& change) {
    if (change.Property == "Enabled") Enabled = change.IntValue() == 1;
}

}
