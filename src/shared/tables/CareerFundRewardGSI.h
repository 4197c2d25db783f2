/*
 * Holds the steps of the career fund, each with a requirement and separate normal and premium
 * rewards.
 */
#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

// A reward step of the career fund.
struct CareerFundRewardGRSI : GridRowStorageItem {
    DESCRIBED(CareerFundRewardGRSI)

    std::int32_t IapId = 0; // the product id of the fund
    std::string LocKey;
    std::int32_t Level = 0;
    std::int32_t Requirement = 0;
    ItemIdCounts Reward;
    ItemIdCounts PremiumReward;
    std::int32_t RequiredUnlock = 0;
    bool Enabled = false;
    // Kept apart from PremiumReward because these are plain numbers without a count.
    std::vector<std::int32_t> PremiumAssetContents;

    std::string Name() const { return Localise(LocKey, "Name"); }

    // Affects only Enabled, so a cohort can't get other rewards or requirements this way.
    void Override(const CohortOverrideGRSI& change);
};

class CareerFundRewardGSI : public IntStaticGSI<StorageKeyType::CareerFundReward, CareerFundRewardGRSI> {};

}
