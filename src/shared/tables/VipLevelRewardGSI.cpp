#include "shared/tables/VipLevelRewardGSI.h"

namespace tolvex {

DESCRIBE(VipLevelRewardGRSI) {
    d.Member(0, "LocKey", &VipLevelRewardGRSI::LocKey)
        .Member(1, "VipLevel", &VipLevelRewardGRSI::VipLevel)
        .Member(2, "RewardType", &VipLevelRewardGRSI::RewardType)
        .Member(3, "Value", &VipLevelRewardGRSI::Value)
        .Member(4, "StringValue", &VipLevelRewardGRSI::StringValue)
        .Member(5, "ReplacePrevious", &VipLevelRewardGRSI::ReplacePrevious)
        .Member(6, "Enabled", &VipLevelRewardGRSI::Enabled);
}
GRID(VipLevelRewardGSI);

}
