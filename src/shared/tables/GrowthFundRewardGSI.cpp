#include "shared/tables/GrowthFundRewardGSI.h"

#include "shared/tables/CohortOverrideGSI.h"

namespace tolvex {

DESCRIBE(GrowthFundRewardGRSI) {
    d.Member(0, "IapId", &GrowthFundRewardGRSI::IapId)
        .Member(1, "LocKey", &GrowthFundRewardGRSI::LocKey)
        .Member(2, "Level", &GrowthFundRewardGRSI::Level)
        .Member(3, "Requirement", &GrowthFundRewardGRSI::Requirement)
        .Member(4, "Reward", &GrowthFundRewardGRSI::Reward)
        .Member(5, "RequiredUnlock", &GrowthFundRewardGRSI::RequiredUnlock)
        .Member(6, "Enabled", &GrowthFundRewardGRSI::Enabled);
}
GRID(GrowthFundRewardGSI);

void GrowthFundRewardGRSI::Override(const CohortOverrideGRSI& change) {
    if (change.Property == "Enabled") Enabled = change.IntValue() == 1;
}

}
