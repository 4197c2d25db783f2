// Rewards for advertisements and surveys.
#include "base/core/CustomDate.h"
#include "server/fighters/Gains.h"
#include "server/fighters/Roster.h"
#include "server/foundation/Adds.h"
#include "server/foundation/Jobs.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Report.h"
#include "server/foundation/Transaction.h"
#include "server/gym/Gym.h"
#include "server/player/Advertising.h"
#include "server/player/Deeds.h"
#include "server/player/Letters.h"
#include "server/player/Vip.h"
#include "server/player/Wallet.h"
#include "shared/data/Storage.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/rules/UserAdsEcpmHelper.h"
#include "shared/tables/AdPerksGSI.h"
#include "shared/tables/AdV2GSI.h"
#include "shared/tables/AdV2RewardGSI.h"
#include "shared/tables/InventoryItemGSI.h"
#include "shared/tables/MorviskRewardGSI.h"
#include "shared/tables/VipLevelGSI.h"
#include "shared/tables/VipLevelRewardGSI.h"

#include <algorithm>
#include <cmath>

namespace tolvex::server {

namespace {

// The VIP level adds a bonus, except to rewards that contain VIP points.
ItemIdCounts RewardFor(Player& player, VideoAd placement) {
    ItemIdCounts reward = Storage::GetGrid<AdV2RewardGSI>()->GetWeightedReward(placement, Gyms::HighestTier(player));
    // Both leave before the VIP bonus is added. For stamina, Refill works the bonus in by itself.
    if (placement == VideoAd::GetVIP_VIPScreen || placement == VideoAd::GetStamina_TrainingPopup) return reward;
    const std::int32_t level =
        Storage::GetGrid<VipLevelGSI>()->GetVipLevel(Wallet::Count(player, CurrencyType::VipPoints));
    for (const auto& row : Storage::GetGrid<VipLevelRewardGSI>()->GetAllRewards(level))
        ItemIdCountArrayExt::AddTo(reward, row->GetValueAsItems(VipRewardType::AdBonus));
    return reward;
}

// The fighter uses the stamina drink at once.
void Refill(Player& player, std::int64_t fighterId) {
    const auto drink = Storage::GetGrid<InventoryItemGSI>()->Get(static_cast<std::int16_t>(CurrencyType::Stamina));
    Fighter& fighter = Roster::Find(player, fighterId);
    // Each part loses its fraction before they are added: a drink worth 20.5 with a bonus of 5.7
    // gives 20 + 5 = 25, not 26.
    const double amount = std::trunc(drink->Value) + std::trunc(PerksOf(player).ValueOf(VipRewardType::AdBonus));
    // A negative cost fills the stamina up instead of using it.
    Roster::SpendStamina(player.Tx, fighter, -static_cast<std::int32_t>(amount));
    Roster::Changed(player, fighter);
    Deeds::Report(player, QuestAction::ReplenishFighterStaminaXTimes);
}

// Pays for one advertisement that the client reports. Redeem throws when the view doesn't count,
// so it has to come before the reward is drawn and given. After it, the reward goes to the wallet,
// or straight into the fighter if it is stamina and the request names one.
void Register(Player& player, const RegisterAdImpressionRequest& request, RegisterAdImpressionResponse& response) {
    const auto placement = static_cast<VideoAd>(request.StorageAdId);
    const auto row = Storage::GetGrid<AdV2GSI>()->Get(placement);
    // The feature behind a placement with PerformCustomReward pays for it. Refusing here, before
    // Redeem, leaves the view for that feature.
    if (!row || row->PerformCustomReward) throw Refusal(CustomErrorCode::TotalAdImpressionsFailed);
    Advertising::Redeem(player, placement, CustomErrorCode::TotalAdImpressionsFailed);
    const ItemIdCounts reward = RewardFor(player, placement);
    if (placement != VideoAd::GetStamina_TrainingPopup || !request.FighterId) {
        response.CountableItems = Wallet::Reward(player, reward);
        return;
    }
    Refill(player, *request.FighterId);
    // Only tells the client what to show. The fighter already has the stamina, so the wallet gets
    // nothing.
    response.CountableItems = CountableItemDTO::FromItemIdCountArray(reward);
}

void Track(Player& player, const TrackUserEcpmRequest& request, TrackUserEcpmResponse&) {
    // NaN would pass both comparisons, so it needs the test for finite numbers. 0 and 1000
    // themselves are accepted.
    if (!std::isfinite(request.Ecpm) || request.Ecpm < 0 || request.Ecpm > 1000)
        throw Refusal(CustomErrorCode::InvalidOperation);
    UserAdsEcpmHelper::AddSample(player.Get<AdvertisingState>().Ecpms, request.Ecpm);
}

void ShowPerks(Player& player, const GetAdPerkStatusRequest&, GetAdPerkStatusResponse& response) {
    const auto& state = player.Get<AdvertisingState>();
    response.AdPerkWatchCounts = state.PerkViews;
    // Without a video the time limit isn't running yet. The client then sees the present time,
    // which isn't stored.
    response.ActivationDate = CustomDate::ToDateTime(state.PerkViews.Size() > 0 ? state.PerksSince : player.Tx.Now());
}

// Job that WatchForPerk plans for shortly before the perks end; its subject is the player's id.
const JobKind keepPerkGains("KeepPerkGains", [](Transaction& tx, Job& job) {
    Player& player = tx.PlayerOf(job.Subject);
    if (Advertising::OffersPerks(player)) KeepGains(player); // the account may be deleted
});

// Counts a video towards a perk. The checks come first, then Redeem, which throws if there is no
// valid view; only after both is the income stored and the count raised.
void WatchForPerk(Player& player, const WatchPerkAdRequest& request, WatchPerkAdResponse&) {
    const auto perk = Storage::GetGrid<AdPerksGSI>()->Get(request.PerkId);
    auto& state = player.Get<AdvertisingState>();
    if (state.PerkViews.Size() == 0) state.PerksSince = player.Tx.Now(); // the first video starts the time limit
    std::int32_t& views = state.PerkViews[request.PerkId];
    // A missing perk has to be tested first, since the last condition reads its row.
    if (!perk || !Advertising::OffersPerks(player) || views >= perk->TotalAdsToMax())
        throw Refusal(CustomErrorCode::WatchPerkAdFailed);
    Advertising::Redeem(player, VideoAd::AdPerk, CustomErrorCode::WatchPerkAdFailed);
    Gyms::Stash(player); // store the income earned so far without the perk
    ++views;
    constexpr std::int32_t lastSeconds = 10;
    // The job checks that perks are still on offer, so it has to run before their end: if they end
    // at second 5000, it runs at 4990.
    keepPerkGains.Plan(player.Tx, Advertising::EndOfPerks(player) - lastSeconds, player.Id());
}

// The reward for a completed survey that isn't paid yet; empty without one.
ItemIdCounts TakeSurveyReward(Player& player) {
    const auto row = Storage::GetGrid<MorviskRewardGSI>()->Get(1);
    // Reading the result also resets it to 0, so a survey pays once, whether the claim or the next
    // login comes first.
    const std::int32_t percentage = std::exchange(player.Get<AdvertisersState>().SurveyPercentage, 0);
    if (percentage <= 0 || !row || row->Reward.empty()) return {};
    ItemIdCounts reward{row->Reward.front()};
    // Rounds to the nearest whole number: of 10 items, 66 per cent gives 6.6 and so 7, 33 per cent
    // gives 3.3 and so 3.
    reward.front().Count = static_cast<std::int32_t>(std::nearbyint(percentage / 100.0 * reward.front().Count));
    // The second item of the row is an extra for those who answered every question.
    if (percentage >= 100 && row->Reward.size() > 1) reward.push_back(row->Reward[1]);
    // A survey doesn't go through Redeem, so its view is counted here.
    Advertising::CountView(player, VideoAd::GottaAskSurvey);
    return reward;
}

void ClaimSurvey(Player& player, const ClaimMorviskRewardRequest&, ClaimMorviskRewardResponse&) {
    const ItemIdCounts reward = TakeSurveyReward(player);
    if (reward.empty()) throw Refusal(CustomErrorCode::ClaimMorviskRewardFailed);
    Wallet::Give(player, reward);
}

// Gives one entry for each finished view, so a placement watched twice appears twice. The result
// is a copy, which lets SendLateRewards redeem views while it goes through them.
std::vector<VideoAd> AllWatched(Player& player) {
    std::vector<VideoAd> watched;
    for (const Impression& impression : player.Get<AdvertisersState>().Impressions)
        if (impression.EndedAt != 0) watched.push_back(impression.Placement);
    return watched;
}

void SendLate(Player& player, const char* title, const ItemIdCounts& reward) {
    Letter letter;
    letter.TitleKey = title;
    letter.ContentKey = "Advertisement.lateContent";
    Letters::Send(player.Tx, player.Id(), std::move(letter), reward);
}

// Sends rewards to the inbox for advertisements and surveys whose result the client missed, for example after a crash.
// Where a feature gives the reward itself, the login response says that the player needn't watch again.
void SendLateRewards(Player& player) {
    if (const ItemIdCounts reward = TakeSurveyReward(player); !reward.empty())
        SendLate(player, "Survey.lateTitle", reward);
    for (const VideoAd placement : AllWatched(player)) {
        const auto row = Storage::GetGrid<AdV2GSI>()->Get(placement);
        // These views stay in the list, for the feature that pays for them.
        if (!row || row->PerformCustomReward) continue;
        try {
            // A refusal for one placement must stop neither the other rewards nor the login, which
            // calls this.
            Advertising::Redeem(player, placement, CustomErrorCode::TotalAdImpressionsFailed);
        } catch (const Refusal&) {
            continue; // today's limit is reached
        }
        SendLate(player, "Advertisement.lateTitle", RewardFor(player, placement));
    }
}

// Nothing else here uses these objects by name; creating them ties each operation to its function.
const Handles registerImpression(Operations::RegisterAdImpressionOp, &Register);
const Handles track(Operations::TrackUserEcpmOp, &Track);
const Handles showPerks(Operations::GetAdPerkStatusOp, &ShowPerks);
const Handles watchForPerk(Operations::WatchPerkAdOp, &WatchForPerk);
const Handles claimSurvey(Operations::ClaimMorviskRewardOp, &ClaimSurvey);

// The late rewards come first because redeeming them uses up views. Allowances asked for earlier
// would promise the client too many.
const Adds<LoginBatchResponse> allowances([](Player& player, LoginBatchResponse& response) {
    SendLateRewards(player);
    response.AdImpressions = Advertising::Allowances(player);
    auto& state = player.Get<AdvertisingState>();
    response.TrackedUserEcpms = state.Ecpms;
    // Takes the waiting commissions out of the state, so that a later login doesn't report them
    // again.
    response.IronSourceOfferwallCommissionDTOs = Records(std::exchange(state.Commissions, {}));
});

}

}
