#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/VipRewardType.h"

namespace tolvex {

// A reward of a VIP level. The rewards of all reached levels are added, unless one replaces the previous ones.
struct VipLevelRewardGRSI : GridRowStorageItem {
    DESCRIBED(VipLevelRewardGRSI)

    std::string LocKey;
    std::int32_t VipLevel = 0;
    VipRewardType RewardType{};
    double Value = 0;
    std::string StringValue;      // items as "1001_50,1000_2000"
    bool ReplacePrevious = false; // only the highest reward of this type counts
    bool Enabled = false;

    std::string Name() const { return Localise(LocKey, "Name"); }
    std::string Description() const { return Localise(LocKey, "Description"); }

    void Override(const CohortOverrideGRSI& change);

    // The items of a reward of this type; empty for other types. Throws when the text is not a list of items.
    ItemIdCounts GetValueAsItems(VipRewardType type) const;
    // The assets of a cosmetic reward, such as clothes.
    std::vector<std::int32_t> GetValueAsAssets() const;
};

class VipLevelRewardGSI : public IntStaticGSI<StorageKeyType::VipLevelRewards, VipLevelRewardGRSI> {
public:
    // Only the rewards of this level.
    std::vector<RowPointer<VipLevelRewardGRSI>> GetLevelRewards(int viplevel) const;
    // All rewards of a player at this level: first those that replace previous ones, then those that are added up.
    std::vector<RowPointer<VipLevelRewardGRSI>> GetAllRewards(int viplevel) const;
    // As a fraction.
    float GetVipGymIncomeModifier(int vipLevel) const;
};

}
