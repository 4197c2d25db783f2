// Rewards for advertisements and surveys. Only views that the partners confirm count, once each, and up to the daily
// limits of the tables.
#include "server/partners/Advertising.h"

#include "base/core/SecureRandom.h"
#include "server/fighters/Roster.h"
#include "server/foundation/Adds.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Report.h"
#include "server/foundation/Transaction.h"
#include "server/gym/Gym.h"
#include "server/partners/Advertisers.h"
#include "server/player/Account.h"
#include "server/player/Deeds.h"
#include "server/player/Letters.h"
#include "server/player/Vip.h"
#include "server/player/Wallet.h"
#include "server/quests/Today.h"
#include "server/shop/Shop.h"
#include "shared/data/Storage.h"
#include "shared/enums/Unlocks.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"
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

DESCRIBE(AdvertisingState) {
    d.Field("Day", &AdvertisingState::Day)
        .Field("Today", &AdvertisingState::Today)
        .Field("Ever", &AdvertisingState::Ever)
        .Field("Ecpms", &AdvertisingState::Ecpms)
        .Field("PerkViews", &AdvertisingState::PerkViews)
        .Field("PerksSince", &AdvertisingState::PerksSince)
        .Field("Commissions", &AdvertisingState::Commissions);
}

namespace {

// Names the test both for the player's group and for the check of his earnings in HasPerks.
constexpr const char* perkTest = "ab_ad_perk_test";
constexpr std::size_t MostEcpms = 50;

// Gives the state with Today valid for the present day. The first call on a new day empties Today,
// while Ever goes on. Whoever reads or changes Today has to come through here, or yesterday's
// views would count against today's limit. Fields that don't depend on the day are read directly
// elsewhere.
AdvertisingState& StateOf(Player& player) {
    auto& state = player.Get<AdvertisingState>();
    const std::int32_t today = player.Tx.Now() / day;
    // The exchange stores the new day and compares the old one in one step, so the counts are
    // emptied once a day.
    if (std::exchange(state.Day, today) != today) state.Today = {};
    return state;
}

std::int32_t CountOf(const OrderedMap<std::int16_t, std::int32_t>& views, VideoAd placement) {
    // A placement that was never viewed has no entry, which counts as 0.
    const std::int32_t* const count = views.Find(static_cast<std::int16_t>(placement));
    return count ? *count : 0;
}

// Means something only for rows with a daily limit, so callers ask UnlimitedViewsPerDay first; the
// same goes for LeftAtAll and UnlimitedViews. If a table lowers the limit to 5 after 7 views, the
// result is 0 and not -2.
std::int32_t LeftToday(Player& player, VideoAd placement, const AdV2GRSI& row) {
    return std::max(row.MaxViewingsPerDay - CountOf(StateOf(player).Today, placement), 0);
}

std::int32_t LeftAtAll(Player& player, VideoAd placement, const AdV2GRSI& row) {
    return std::max(row.MaxViewings - CountOf(StateOf(player).Ever, placement), 0);
}

// Raises both counts together, so that the daily and the total limit see the same views.
void CountView(Player& player, VideoAd placement) {
    AdvertisingState& state = StateOf(player);
    ++state.Today[static_cast<std::int16_t>(placement)];
    ++state.Ever[static_cast<std::int16_t>(placement)];
}

// Players who bought the removal of advertisements get the rewards without watching. Others sometimes do too, when the
// client shows the offer to remove them instead. Each device counts separately for this. Nobody gets the reward for an
// interstitial in this way: it has no daily limit, and players without advertisements don't see any.
bool NeedsNone(Player& player, VideoAd placement) {
    if (placement == VideoAd::RewardedInterstitial) return false;
    // Comes before the count below, so owners of the removal use up none of it.
    if (Features::Has(player, Unlocks::RemoveAds)) return true;
    std::int32_t& shown = player.Get<AdvertisersState>().ShownSinceOffer;
    // The last of the clicks is the one that shows the offer, so one less has to be watched. With
    // a setting of 5 the price is 4: a player with 6 shown gets the reward and keeps 2 towards the
    // next one.
    const std::int32_t price = std::max(ConfigHelper::GetInt(ConfigTypes::ad_clicks_before_removal_popup) - 1, 0);
    if (shown < price) return false;
    // Asking uses up the views. Call this only when the reward really depends on it, as Redeem
    // does.
    shown -= price;
    return true;
}

// The VIP level adds a bonus, except to rewards that contain VIP points.
ItemIdCounts RewardFor(Player& player, VideoAd placement) {
    ItemIdCounts reward = Storage::GetGrid<AdV2RewardGSI>()->GetWeightedReward(placement, Gyms::HighestTier(player));
    if (placement == VideoAd::GetVIP_VIPScreen || placement == VideoAd::GetStamina_TrainingPopup) return reward;
    const std::int32_t level =
        Storage::GetGrid<VipLevelGSI>()->GetVipLevel(Wallet::Count(player, CurrencyType::VipPoints));
    // Adds the bonus of the rows for his level on top of the reward drawn for his highest gym
    // tier.
    for (const auto& row : Storage::GetGrid<VipLevelRewardGSI>()->GetAllRewards(level))
        ItemIdCountArrayExt::AddTo(reward, row->GetValueAsItems(VipRewardType::AdBonus));
    return reward;
}

// The fighter uses the stamina drink at once.
void Refill(Player& player, std::int64_t fighterId) {
    const auto drink = Storage::GetGrid<InventoryItemGSI>()->Get(static_cast<std::int16_t>(CurrencyType::Stamina));
    Fighter& fighter = Roster::Find(player, fighterId);
    // This PerksOf gives the VIP perks and isn't Advertising::PerksOf, which gives the counts of
    // perk videos. Both parts are cut to whole numbers before they are added: 20.5 and 5.7 make
    // 25.
    const double amount = std::trunc(drink->Value) + std::trunc(PerksOf(player).ValueOf(VipRewardType::AdBonus));
    // Spending a negative amount gives stamina to the fighter.
    Roster::SpendStamina(player.Tx, fighter, -static_cast<std::int32_t>(amount));
    Roster::Changed(player, fighter);
    Deeds::Report(player, QuestAction::ReplenishFighterStaminaXTimes);
}

// Redeem checks and uses up the view before anything is paid, and its exception ends the request.
// The reward then goes to the wallet, except for stamina with a named fighter, who uses it at
// once.
void Register(Player& player, const RegisterAdImpressionRequest& request, RegisterAdImpressionResponse& response) {
    const auto placement = static_cast<VideoAd>(request.StorageAdId);
    const auto row = Storage::GetGrid<AdV2GSI>()->Get(placement);
    // Such placements are paid by their own feature, which calls Redeem itself. Letting them
    // through here would use up the view that it needs.
    if (!row || row->PerformCustomReward) throw Refusal(CustomErrorCode::TotalAdImpressionsFailed);
    Advertising::Redeem(player, placement, CustomErrorCode::TotalAdImpressionsFailed);
    const ItemIdCounts reward = RewardFor(player, placement);
    if (placement != VideoAd::GetStamina_TrainingPopup || !request.FighterId) {
        response.CountableItems = Wallet::Reward(player, reward);
        return;
    }
    Refill(player, *request.FighterId);
    // Shows the client the drawn reward without putting it into the wallet.
    response.CountableItems = CountableItemDTO::FromItemIdCountArray(reward);
}

void Track(Player& player, const TrackUserEcpmRequest& request, TrackUserEcpmResponse&) {
    // The test for finite numbers catches NaN, for which both comparisons are false.
    if (!std::isfinite(request.Ecpm) || request.Ecpm < 0 || request.Ecpm > 1000)
        throw Refusal(CustomErrorCode::InvalidOperation);
    auto& samples = player.Get<AdvertisingState>().Ecpms;
    samples.push_back(request.Ecpm);
    // Keeps the latest 50 values with the oldest in front: the 51st pushes out the first. HasPerks
    // and PaysByWatching judge by these values.
    if (samples.size() > MostEcpms) samples.erase(samples.begin());
}

// Only players in the test group get perks, and only while their advertisements earn little.
bool HasPerks(Player& player) {
    // All three must hold: the test runs, the player is in its group, and his samples pass the
    // check of the cohort. New samples can therefore change the answer.
    return ConfigHelper::GetBool(ConfigTypes::ad_perk_test) && player.Get<AccountState>().IsInTest(perkTest) &&
           UserAdsEcpmHelper::IsCohortFeatureEnabled(perkTest, false, player.Get<AdvertisingState>().Ecpms);
}

bool AreOver(Player& player) {
    const std::int32_t since = player.Get<AdvertisingState>().PerksSince;
    const auto lasts =
        static_cast<std::int32_t>(ConfigHelper::GetTimeSpan(ConfigTypes::adperk_expiration_time).TotalSeconds());
    // A start of 0 means that the time hasn't begun, and a duration of 0 or less that it has no
    // end. Begun at 1000 with a duration of 3600, the perks are over from 4600 on.
    return since != 0 && lasts > 0 && player.Tx.Now() >= since + lasts;
}

void ShowPerks(Player& player, const GetAdPerkStatusRequest&, GetAdPerkStatusResponse& response) {
    auto& state = player.Get<AdvertisingState>();
    // The time limit of the perks begins when the player first sees them.
    if (state.PerksSince == 0) state.PerksSince = player.Tx.Now();
    response.AdPerkWatchCounts = state.PerkViews;
    response.ActivationDate = CustomDate::ToDateTime(state.PerksSince);
}

// Counts a video towards a perk, up to the number that the perk's row allows. The count is raised
// last: a refusal by Redeem leaves it as it was, and PerksOf still gives the old count while the
// income is stored.
void WatchForPerk(Player& player, const WatchPerkAdRequest& request, WatchPerkAdResponse&) {
    const auto perk = Storage::GetGrid<AdPerksGSI>()->Get(request.PerkId);
    std::int32_t& views = player.Get<AdvertisingState>().PerkViews[request.PerkId];
    // The test for a missing row must stay in front, as the last condition reads the row.
    if (!perk || !HasPerks(player) || AreOver(player) || views >= perk->TotalAdsToMax())
        throw Refusal(CustomErrorCode::WatchPerkAdFailed);
    Advertising::Redeem(player, VideoAd::AdPerk, CustomErrorCode::WatchPerkAdFailed);
    Gyms::Stash(player); // store the income earned so far without the perk
    ++views;
}

// The reward for a completed survey that isn't paid yet; empty without one.
ItemIdCounts TakeSurveyReward(Player& player) {
    const auto row = Storage::GetGrid<MorviskRewardGSI>()->Get(1);
    // Taking the result removes it, so ClaimSurvey and SendLateRewards can't both pay for the same
    // survey.
    const auto percentage = Advertisers::TakeSurvey(player);
    if (!percentage || !row || row->Reward.empty()) return {};
    ItemIdCounts reward{row->Reward.front()};
    // Rounds to the nearest whole number, so 66 per cent of 10 items gives 7.
    reward.front().Count = static_cast<std::int32_t>(std::nearbyint(*percentage / 100.0 * reward.front().Count));
    // A full result also earns the second item of the row, if there is one.
    if (*percentage >= 100 && row->Reward.size() > 1) reward.push_back(row->Reward[1]);
    // Surveys have no view that Redeem could take, so they are counted directly.
    CountView(player, VideoAd::GottaAskSurvey);
    return reward;
}

void ClaimSurvey(Player& player, const ClaimMorviskRewardRequest&, ClaimMorviskRewardResponse&) {
    const ItemIdCounts reward = TakeSurveyReward(player);
    // Also reached by a second claim, since the first one took the result.
    if (reward.empty()) throw Refusal(CustomErrorCode::ClaimMorviskRewardFailed);
    Wallet::Give(player, reward);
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
    // Goes through a copy, because Redeem takes views out of the partners' list meanwhile. A
    // placement watched twice is in it twice and brings two letters.
    for (const VideoAd placement : Advertisers::AllWatched(player)) {
        const auto row = Storage::GetGrid<AdV2GSI>()->Get(placement);
        // The view stays in the list, from which the login response learns that it is owed.
        if (!row || row->PerformCustomReward) continue;
        try {
            // Redeem checks the limits before it takes the view. A view refused for today's limit
            // is therefore kept, and a later login tries again.
            Advertising::Redeem(player, placement, CustomErrorCode::TotalAdImpressionsFailed);
        } catch (const Refusal&) {
            continue; // today's limit is reached
        }
        SendLate(player, "Advertisement.lateTitle", RewardFor(player, placement));
    }
}

const Handles registerImpression(Operations::RegisterAdImpressionOp, &Register);
const Handles track(Operations::TrackUserEcpmOp, &Track);
const Handles showPerks(Operations::GetAdPerkStatusOp, &ShowPerks);
const Handles watchForPerk(Operations::WatchPerkAdOp, &WatchForPerk);
const Handles claimSurvey(Operations::ClaimMorviskRewardOp, &ClaimSurvey);

// The order matters. Sending late rewards uses up views and allowances, so both the owed views and
// the numbers left are read after it; otherwise the client would be offered views that have just
// been paid.
const Adds<LoginBatchResponse> allowances([](Player& player, LoginBatchResponse& response) {
    SendLateRewards(player);
    const std::vector<VideoAd> owed = Advertisers::AllWatched(player);
    response.AdImpressions.Emplace();
    for (const auto& [placement, row] : Storage::GetGrid<AdV2GSI>()->Values()) {
        // Both numbers start empty, and they stay so where the table sets no limit.
        AdImpressionDTO left{.VideoAd = placement, .TotalViewsLeft = {}, .ViewingsLeftPerDay = {}};
        if (!row->UnlimitedViews()) left.TotalViewsLeft = static_cast<std::int16_t>(LeftAtAll(player, placement, *row));
        if (!row->UnlimitedViewsPerDay())
            left.ViewingsLeftPerDay = static_cast<std::int16_t>(LeftToday(player, placement, *row));
        // Limited to rewards that a feature gives itself. Other views can also still be in the
        // list, when a limit held them back, but they come by letter.
        left.IsOwed = row->PerformCustomReward && std::ranges::find(owed, placement) != owed.end();
        response.AdImpressions.push_back(std::make_shared<AdImpressionDTO>(left));
    }
    auto& state = player.Get<AdvertisingState>();
    response.TrackedUserEcpms = state.Ecpms;
    // Leaves an empty list behind, so each commission is reported at one login only.
    response.IronSourceOfferwallCommissionDTOs = Records(std::exchange(state.Commissions, {}));
});

}

// Accepts one view for a reward and counts it, or throws a Refusal. Whoever gives a reward for an
// advertisement calls this first and pays only if it returns. It pays nothing itself.
void Advertising::Redeem(Player& player, VideoAd placement, CustomErrorCode refusal) {
    const auto row = Storage::GetGrid<AdV2GSI>()->Get(placement);
    if (!row) throw Refusal(refusal);
    // Either limit is enough to stop. This comes before the view is taken, so a player at his
    // limit doesn't lose what he has watched.
    const bool isOver = (!row->UnlimitedViewsPerDay() && LeftToday(player, placement, *row) == 0) ||
                        (!row->UnlimitedViews() && LeftAtAll(player, placement, *row) == 0);
    if (isOver) throw Refusal(CustomErrorCode::MaxAdViewsReached);
    // A watched view is tried first. NeedsNone runs only without one, since it may use up views
    // counted towards the free reward.
    if (!Advertisers::TakeWatched(player, placement) && !NeedsNone(player, placement)) throw Refusal(refusal);
    CountView(player, placement);
    Deeds::Report(player, QuestAction::WatchAd);
}

bool Advertising::PaysByWatching(Player& player) {
    const auto products = Storage::GetGrid<IapGSI>();
    // A purchase counts as paid if its price is above zero or its product is no longer in the
    // table. Free offers don't count.
    const bool hasPaid = std::ranges::any_of(Shop::History(player), [&](const PurchaseHistoryDTO& purchase) {
        const auto row = products->Get(purchase.IapId);
        return !row || row->ReferencePriceUSD > Decimal();
    });
    return UserAdsEcpmHelper::IsInAdMonTrackGroup(hasPaid, player.Get<AdvertisingState>().Ecpms);
}

AdPerkViews Advertising::PerksOf(Player& player) {
    const auto& views = player.Get<AdvertisingState>().PerkViews;
    // The counts matter only while the perks last. For anybody without perks, or after their end,
    // the result is empty, though the state still keeps the counts.
    return views.Size() > 0 && HasPerks(player) && !AreOver(player) ? views : AdPerkViews();
}

void Advertising::PayCommission(Player& player, const ItemIdCounts& items) {
    IronSourceOfferwallCommissionDTO commission;
    commission.Id = SecureRandom::Hex(8);
    // Pays at once, whether the player is online or not. Only the message about it can wait, in
    // Commissions, until the login response takes it from there.
    commission.RewardedCountableItems = Wallet::Reward(player, items);
    if (player.Server().Online().Has(player.Id()))
        player.Tx.Push(player.Id(), CustomEventCode::IronSourceOfferwallCommission, commission);
    else
        player.Get<AdvertisingState>().Commissions.push_back(std::move(commission));
}

}
