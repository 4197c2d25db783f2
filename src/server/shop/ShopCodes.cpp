// Reward codes: returning customers get the reward at once, others with their first purchase.
#include "base/core/Seconds.h"
#include "server/foundation/Adds.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Transaction.h"
#include "server/foundation/Tries.h"
#include "server/gym/Gym.h"
#include "server/player/Account.h"
#include "server/player/Letters.h"
#include "server/player/Wallet.h"
#include "server/shop/Shop.h"
#include "shared/data/Storage.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Rewards.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/tables/PromoCodeGSI.h"
#include "shared/tables/PromoCodeRewardGSI.h"

#include <algorithm>

namespace tolvex::server {

struct CodeState {
    std::int32_t CodeId = 0; // the code whose reward is waiting; 0 for none
    bool IsPromised = false; // with the next purchase, or at once for a customer who has come back
    std::vector<std::int32_t> Claimed;
    std::int32_t LastLogin = 0; // in seconds since 2000
    std::int32_t CameBack = 0;  // time of the return after a long absence
    DESCRIBED(CodeState)
};

DESCRIBE(CodeState) {
    FIELDS(CodeId);
    d.Field("AfterPurchase", &CodeState::IsPromised);
    FIELDS(Claimed, LastLogin, CameBack);
}

namespace {

constexpr std::int32_t WelcomePeriod = 3 * day;

bool HasPaid(Player& player) {
    const auto products = Shop::Products(player);
    return std::ranges::any_of(Shop::History(player), [&](const PurchaseHistoryDTO& purchase) {
        const auto product = products->Get(static_cast<std::int32_t>(purchase.IapId));
        return !product || product->CostsMoney();
    });
}

bool IsBack(Player& player) {
    const auto& state = player.Get<CodeState>();
    return state.CameBack != 0 && player.Tx.Now() - state.CameBack < WelcomePeriod;
}

CodeRewardStatus StatusOf(Player& player) {
    const auto& state = player.Get<CodeState>();
    if (state.CodeId == 0) return state.Claimed.empty() ? CodeRewardStatus::NotAvailable : CodeRewardStatus::Claimed;
    const bool isReady = HasPaid(player) && (state.IsPromised || IsBack(player));
    return isReady ? CodeRewardStatus::RewardAvailable : CodeRewardStatus::Registered;
}

void Register(Player& player, const RegisterCodeRewardRequest& request, RegisterCodeRewardResponse& response) {
    const std::string guesser = "promotion " + std::to_string(player.Id());
    Tries::Take({guesser}, player.Tx.Now());
    const auto row = Storage::GetGrid<PromoCodeGSI>()->First(&PromoCodeGRSI::Code, request.Code);
    if (!row) throw Refusal(CustomErrorCode::ClaimCodeRewardFailed);
    Tries::Forget({guesser});
    const auto id = static_cast<std::int32_t>(row->InnerKey());
    auto& state = player.Get<CodeState>();
    if (std::ranges::find(state.Claimed, id) != state.Claimed.end()) {
        response.Status = CodeRewardStatus::Claimed;
        return;
    }
    // Entering the same code again keeps the reward of the first purchase.
    const bool isKnown = state.CodeId == id;
    state.CodeId = id;
    state.IsPromised = !HasPaid(player) || IsBack(player) || (isKnown && state.IsPromised);
    response.Status = StatusOf(player);
}

// Empty if no reward is ready.
ItemIdCounts TakeReward(Player& player) {
    if (StatusOf(player) != CodeRewardStatus::RewardAvailable) return {};
    auto& state = player.Get<CodeState>();
    const auto reward = Storage::GetGrid<PromoCodeRewardGSI>()->GetByGymTier(state.CodeId, Gyms::HighestTier(player));
    if (!reward) return {};
    state.Claimed.push_back(std::exchange(state.CodeId, 0));
    return reward->GetScaledRewards(player.Get<AccountState>().Cohorts);
}

void Claim(Player& player, const ClaimCodeRewardRequest&, ClaimCodeRewardResponse&) {
    const ItemIdCounts reward = TakeReward(player);
    if (reward.empty()) throw Refusal(CustomErrorCode::ClaimCodeRewardFailed);
    Wallet::Give(player, reward);
}

// The client claims the reward as soon as it is ready. If it was closed before, a letter brings the reward.
void SendMissed(Player& player) {
    if (!player.Get<CodeState>().IsPromised) return;
    Letters::SendRest(player, TakeReward(player), "Advertisement.lateContent");
}

const Handles registerCode(Operations::RegisterCodeRewardOp, &Register);
const Handles claimCodeReward(Operations::ClaimCodeRewardOp, &Claim);
const Adds<LoginBatchResponse> missedReward([](Player& player, LoginBatchResponse&) { SendMissed(player); });

const Adds<UserInfoResponse> codes([](Player& player, UserInfoResponse& response) {
    auto& state = player.Get<CodeState>();
    const std::int32_t now = player.Tx.Now();
    const float longAbsence = ConfigHelper::Get(ConfigTypes::redeem_inactive_paying_user_days) * day;
    if (state.LastLogin != 0 && static_cast<float>(now - state.LastLogin) >= longAbsence) state.CameBack = now;
    // Updating once a day is enough and saves a write for most logins.
    if (now - state.LastLogin >= day) state.LastLogin = now;
    response.IsInactive = IsBack(player);
    response.CodeRewardStatus = StatusOf(player);
    response.IsCodeRewardAvailable = response.CodeRewardStatus == CodeRewardStatus::RewardAvailable;
});

}

}
