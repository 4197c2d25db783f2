#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/VipRewardType.h"

namespace tolvex {

// What a VIP level brings. Rewards of all reached levels add up, unless one replaces those before.
struct VipLevelRewardGRSI : GridRowStorageItem {
    DESCRIBED(VipLevelRewardGRSI)

    std::string LocKey;
    std::int32_t VipLevel = 0;
    VipRewardType RewardType{};
    double Value = 0;
    std::string StringValue;      // items as "1001_50,1000_2000"
    bool ReplacePrevious = false; // the highest such reward of its type counts alone
    bool Enabled = false;

    std::string Name() const { return Localise(LocKey, "Name"); }
    std::string Description() const { return Localise(LocKey, "Description"); }

    void Override(const CohortOverrideGRSI& change);

    // The items of a reward of that type; of another type none. Throws when the text is no list of items.
    ItemIdCounts GetValueAsItems(VipRewardType type) const;
    // The clothes and the like that a cosmetic reward names.
    std::vector<std::int32_t> GetValueAsAssets() const;
};

class VipLevelRewardGSI : public IntStaticGSI<StorageKeyType::VipLevelRewards, VipLevelRewardGRSI> {
public:
    // What the level itself brings.
    std::vector<RowPointer<VipLevelRewardGRSI>> GetLevelRewards(int viplevel) const;
    // What a player of the level has: first those that replace the ones before, then those that add up.
    std::vector<RowPointer<VipLevelRewardGRSI>> GetAllRewards(int viplevel) const;
    // As a fraction.
    float GetVipGymIncomeModifier(int vipLevel) const;
};

}
