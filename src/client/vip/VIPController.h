#pragma once

#include "base/core/Delegate.h"
#include "base/core/Enumeration.h"
#include "shared/tables/VipLevelRewardGSI.h"

#include <cstdint>
#include <string>
#include <vector>

namespace tolvex {

ENUMERATION(VIPRewardItemState, std::int32_t, New = 0, Upgraded = 1, Neutral = 2);

// Something that a VIP level makes better, and whether it is this level that does so.
struct VipRewardData {
    RowPointer<VipLevelRewardGRSI> row;
    VIPRewardItemState RewardState{};

    bool IsPercentageValue() const;
    std::string ValueText() const; // "+20 %"; empty where there is nothing to count
    std::string Name() const;
};

// The ladder of those who pay. What a level gives lies in the static data, and the server grants it.
namespace VIPController {

std::int32_t GetUserVIPLevel();
std::vector<std::int32_t> GetUnclaimedVIPLevels();

// All that holds at a level, what is new first.
std::vector<VipRewardData> GetPerks(std::int32_t level);
// What reaching a level gives once.
std::vector<RowPointer<VipLevelRewardGRSI>> GetOneTimeRewards(std::int32_t level);

// The callback comes when the player has them.
void ClaimVIPRewards(std::int32_t vipLevel, const Delegate<>& onClaimed);
void OpenVIPScreen(std::int32_t level = 0);

// 0 for what everybody can have.
std::int32_t GetVIPLevelForAssetID(std::int32_t assetId);
std::int32_t GetVIPLevelFromEquipmentID(std::int16_t itemId);

}

}
