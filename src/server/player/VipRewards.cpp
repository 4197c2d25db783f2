// Rewards for each VIP level, and the daily chest.
#include "base/core/Seconds.h"
#include "server/foundation/Adds.h"
#include "server/foundation/Operations.h"
#include "server/gym/Gym.h"
#include "server/player/Bonuses.h"
#include "server/player/Letters.h"
#include "server/player/Vip.h"
#include "server/player/Wallet.h"
#include "shared/data/Storage.h"
#include "shared/messages/Login.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/messages/Operations.h"
#include "shared/messages/UserBonuses.h"
#include "shared/tables/VipLevelGSI.h"
#include "shared/tables/VipLevelRewardGSI.h"

#include <algorithm>

namespace tolvex::server {

struct VipState {
    std::vector<std::int32_t> ClaimedLevels;
    // The initial 0 lies on a day long past, so a player who never had a chest can get one at
    // once.
    std::int32_t LastChest = 0; // in seconds since 2000
    DESCRIBED(VipState)
};

DESCRIBE(VipState) {
    FIELDS(ClaimedLevels, LastChest);
}

namespace {

// Derived from the points each time, so the level follows them without being stored.
std::int32_t LevelOf(Player& player) {
    return Storage::GetGrid<VipLevelGSI>()->GetVipLevel(Wallet::Count(player, CurrencyType::VipPoints));
}

void Give(Player& player, const VipLevelRewardGRSI& reward) {
    Wallet::Give(player, reward.GetValueAsItems(VipRewardType::ClaimableRewards));
    // Gym items are added piece by piece: a count of 3 makes three calls.
    for (const ItemIdCount& item : reward.GetValueAsItems(VipRewardType::GymItem))
        for (std::int32_t i = 0; i < item.Count; ++i)
            Gyms::AddItem(player, item.ItemId);
    if (reward.RewardType == VipRewardType::CosmeticItem) Bonuses::GiveClothes(player, reward.GetValueAsAssets());
}

// Only the requested level is checked, so levels can be claimed in any order, but each just once
// and none above the current level.
void Claim(Player& player, const ClaimVipRewardRequest& request, ClaimVipRewardResponse&) {
    auto& claimed = player.Get<VipState>().ClaimedLevels;
    if (request.VipLevel < 1 || request.VipLevel > LevelOf(player) ||
        std::ranges::find(claimed, request.VipLevel) != claimed.end())
        throw Refusal(CustomErrorCode::ClaimVipRewardFailed);
    // `claimed` refers to the stored list, so this entry is what makes a second claim fail.
    claimed.push_back(request.VipLevel);
    Bonuses::Changed(player).ClaimedVipRewardsLevel = claimed;
    for (const auto& reward : Storage::GetGrid<VipLevelRewardGSI>()->GetLevelRewards(request.VipLevel))
        if (!reward->ReplacePrevious) Give(player, *reward);
}

const Handles claimVipReward(Operations::ClaimVipRewardOp, &Claim);

// Tells the client at login what is already claimed and when the last chest came.
const Adds<UserInfoResponse> claimedLevels([](Player& player, UserInfoResponse& response) {
    response.ClaimedVipRewardsLevel = player.Get<VipState>().ClaimedLevels;
    response.DailyVipRewardCollectedDate = player.Get<VipState>().LastChest;
});

}

void SendVipChest(Player& player) {
    auto& last = player.Get<VipState>().LastChest;
    const std::int32_t now = player.Tx.Now();
    // Compares calendar days, not elapsed time: integer division drops the time of day. A chest
    // sent a minute before midnight therefore doesn't delay the next one.
    if (last / day == now / day) return;
    for (const auto& reward : Storage::GetGrid<VipLevelRewardGSI>()->GetAllRewards(LevelOf(player))) {
        if (reward->RewardType != VipRewardType::DailyVipReward) continue;
        // Set only once a chest is found. A player whose level has none can still get one later
        // that day after reaching a level that does.
        last = now;
        Letter letter;
        letter.TitleKey = "VipChest.dailyTitle";
        letter.ContentKey = "VipChest.dailyContent";
        // Returning here limits a call to one chest, even if several rewards match.
        return Letters::Send(player.Tx, player.Id(), std::move(letter),
                             reward->GetValueAsItems(VipRewardType::DailyVipReward));
    }
}

}
