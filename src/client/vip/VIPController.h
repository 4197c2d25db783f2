#pragma once

#include "base/core/Delegate.h"
#include "base/core/Enumeration.h"
#include "shared/tables/VipLevelRewardGSI.h"

#include <cstdint>
#include <string>
#include <vector>

namespace tolvex {

ENUMERATION(VIPRewardItemState, std::int32_t, New = 0, Upgraded = 1, Neutral = 2);

// A VIP bonus, and whether this level improves it.
struct VipRewardData {
    RowPointer<VipLevelRewardGRSI> row;
    VIPRewardItemState RewardState{};

    bool IsPercentageValue() const;
    std::string ValueText() const; // "+20 %"; empty for a bonus without a value
    std::string Name() const;
};

// The VIP levels of paying players. The static data defines a level's rewards, and the server grants them.
namespace VIPController {

std::int32_t GetUserVIPLevel();
std::vector<std::int32_t> GetUnclaimedVIPLevels();

// All bonuses of a level, the new ones first.
std::vector<VipRewardData> GetPerks(std::int32_t level);
// One-time rewards for reaching a level.
std::vector<RowPointer<VipLevelRewardGRSI>> GetOneTimeRewards(std::int32_t level);

// Calls back after the player has received the rewards.
void ClaimVIPRewards(std::int32_t vipLevel, const Delegate<>& onClaimed);
void OpenVIPScreen(std::int32_t level = 0);

// 0 for items without a VIP requirement. VIP items can't be sold.
std::int32_t GetVIPLevelForAssetID(std::int32_t assetId);
std::int32_t GetVIPLevelFromEquipmentID(std::int16_t itemId);

}

}
