#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

// A reward step of a growth fund.
struct GrowthFundRewardGRSI : GridRowStorageItem {
    DESCRIBED(GrowthFundRewardGRSI)

    std::int32_t IapId = 0; // the product id of the fund
    std::string LocKey;
    std::int32_t Level = 0;
    std::int32_t Requirement = 0;
    ItemIdCounts Reward;
    std::int32_t RequiredUnlock = 0; // 0 for a free reward
    bool Enabled = false;

    std::string Name() const { return Localise(LocKey, "Name"); }

    void Override(const CohortOverrideGRSI& change);

    const ItemIdCounts& GetRewards() const { return Reward; }
    bool IsFreeElement() const { return RequiredUnlock == 0; }
};

class GrowthFundRewardGSI : public IntStaticGSI<StorageKeyType::GrowthFundReward, GrowthFundRewardGRSI> {};

}
