/*
 * Works out which perks a player's VIP points and manager levels give him, and lets him claim the
 * rewards of the VIP levels he has reached. His level isn't kept anywhere here: it is looked up
 * from the VIP points in his wallet whenever a claim comes in. A claim is checked against that
 * level and against the list in VipState, then noted in the list, and only then paid out. The
 * answer with the user's data carries the same list.
 */
#include "server/operations/Vip.h"

#include "server/Adds.h"
#include "server/Operations.h"
#include "server/operations/Bonuses.h"
#include "server/operations/Gym.h"
#include "server/operations/ManagerPerks.h"
#include "server/operations/Wallet.h"
#include "shared/data/Storage.h"
#include "shared/messages/Login.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/messages/Operations.h"
#include "shared/tables/VipLevelGSI.h"
#include "shared/tables/VipLevelRewardGSI.h"

#include <algorithm>

namespace tolvex::server {

struct VipState {
    std::vector<std::int32_t> ClaimedLevels;
    DESCRIBED(VipState)
};

DESCRIBE(VipState) {
    d.Field("ClaimedLevels", &VipState::ClaimedLevels);
}

PlayerPerks PerksOf(Player& player) {
    return {.VipPoints = Wallet::Count(player, CurrencyType::VipPoints), .Manager = Perks::LevelsOf(player)};
}

namespace {

void Give(Player& player, const VipLevelRewardGRSI& reward) {
    Wallet::Give(player, reward.GetValueAsItems(VipRewardType::ClaimableRewards));
    // Gym items are added one at a time, so a count of 3 becomes three separate pieces.
    for (const ItemIdCount& item : reward.GetValueAsItems(VipRewardType::GymItem))
        for (std::int32_t i = 0; i < item.Count; ++i)
            Gyms::AddItem(player, item.ItemId);
    if (reward.RewardType == VipRewardType::CosmeticItem) Bonuses::UnlockAssets(player, reward.GetValueAsAssets());
}

void Claim(Player& player, const ClaimVipRewardRequest& request, ClaimVipRewardResponse&) {
    auto& claimed = player.Get<VipState>().ClaimedLevels;
    const std::int32_t level =
        Storage::GetGrid<VipLevelGSI>()->GetVipLevel(Wallet::Count(player, CurrencyType::VipPoints));
    // Levels can be claimed in any order. At level 5 with 1 and 3 claimed, 2, 4 and 5 pass, while
    // 0, 3 and 6 are refused before anything has changed.
    if (request.VipLevel < 1 || request.VipLevel > level ||
        std::ranges::find(claimed, request.VipLevel) != claimed.end())
        throw Refusal(CustomErrorCode::ClaimVipRewardFailed);
    claimed.push_back(request.VipLevel);
    for (const auto& reward : Storage::GetGrid<VipLevelRewardGSI>()->GetLevelRewards(request.VipLevel))
        if (!reward->ReplacePrevious) Give(player, *reward);
}

const Handles claim(Operations::ClaimVipRewardOp, &Claim);

const Adds<UserInfoResponse> claimedLevels([](Player& player, UserInfoResponse& response) {
    response.ClaimedVipRewardsLevel = player.Get<VipState>().ClaimedLevels;
});

}

}
