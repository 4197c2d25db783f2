// Only views that the partners confirm count, once each, and up to the daily limits of the tables.
#include "server/player/Advertising.h"

#include "base/core/Seconds.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Transaction.h"
#include "server/player/Account.h"
#include "server/player/Bonuses.h"
#include "server/player/Deeds.h"
#include "shared/data/Storage.h"
#include "shared/enums/Unlocks.h"
#include "shared/messages/UserBonuses.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/UserAdsEcpmHelper.h"
#include "shared/tables/AdV2GSI.h"

#include <algorithm>
#include <utility>

namespace tolvex::server {

DESCRIBE(Impression) {
    FIELDS(Number, Placement, Seconds, BegunAt, EndedAt);
}

DESCRIBE(AdvertisersState) {
    FIELDS(Loads, Impressions, ShownSinceOffer, VisitedOn, SurveyedOn, SurveyPercentage);
}

DESCRIBE(AdvertisingState) {
    FIELDS(Day, Today, Ever, Ecpms, PerkViews, PerksSince, Commissions);
}

namespace {

AdvertisingState& ViewsOf(Player& player) {
    auto& state = player.Get<AdvertisingState>();
    const std::int32_t today = player.Tx.Now() / day;
    if (std::exchange(state.Day, today) != today) state.Today = {};
    return state;
}

// How many more views for this placement can be rewarded; without numbers where there is no limit.
AdImpressionDTO LeftFor(Player& player, VideoAd placement, const AdV2GRSI& row) {
    const auto rest = [placement](std::int16_t most, const OrderedMap<std::int16_t, std::int32_t>& views) {
        const std::int32_t* const count = views.Find(static_cast<std::int16_t>(placement));
        return static_cast<std::int16_t>(std::max(most - (count ? *count : 0), 0));
    };
    const AdvertisingState& views = ViewsOf(player);
    AdImpressionDTO left{.VideoAd = placement, .TotalViewsLeft = {}, .ViewingsLeftPerDay = {}};
    if (!row.UnlimitedViews()) left.TotalViewsLeft = rest(row.MaxViewings, views.Ever);
    if (!row.UnlimitedViewsPerDay()) left.ViewingsLeftPerDay = rest(row.MaxViewingsPerDay, views.Today);
    return left;
}

// An advertisement for this placement that the player watched to its end.
auto FindWatched(const std::vector<Impression>& impressions, VideoAd placement) {
    return std::ranges::find_if(impressions, [&](const Impression& impression) {
        return impression.Placement == placement && impression.EndedAt != 0;
    });
}

// Each view counts once.
bool TakeWatched(Player& player, VideoAd placement) {
    auto& impressions = player.Get<AdvertisersState>().Impressions;
    const auto watched = FindWatched(impressions, placement);
    if (watched == impressions.end()) return false;
    impressions.erase(watched);
    return true;
}

// Players who bought the removal of advertisements get the rewards without watching. Others sometimes do too, when the
// client shows the offer to remove them instead. Each device counts separately for this. Nobody gets the reward for an
// interstitial in this way: it has no daily limit, and players without advertisements don't see any.
bool NeedsNone(Player& player, VideoAd placement) {
    if (placement == VideoAd::RewardedInterstitial) return false;
    if (Features::Has(player, Unlocks::RemoveAds)) return true;
    std::int32_t& shown = player.Get<AdvertisersState>().ShownSinceOffer;
    const std::int32_t price = std::max(ConfigHelper::GetInt(ConfigTypes::ad_clicks_before_removal_popup) - 1, 0);
    if (shown < price) return false;
    shown -= price;
    return true;
}

}

void Advertising::Redeem(Player& player, VideoAd placement, CustomErrorCode refusal) {
    const auto row = Storage::GetGrid<AdV2GSI>()->Get(placement);
    if (!row) throw Refusal(refusal);
    const AdImpressionDTO left = LeftFor(player, placement, *row);
    if (left.TotalViewsLeft == 0 || left.ViewingsLeftPerDay == 0) throw Refusal(CustomErrorCode::MaxAdViewsReached);
    if (!TakeWatched(player, placement) && !NeedsNone(player, placement)) throw Refusal(refusal);
    CountView(player, placement);
    Deeds::Report(player, QuestAction::WatchAd);
}

void Advertising::CountView(Player& player, VideoAd placement) {
    AdvertisingState& views = ViewsOf(player);
    ++views.Today[static_cast<std::int16_t>(placement)];
    ++views.Ever[static_cast<std::int16_t>(placement)];
    Bonuses::Changed(player).AdImpressions = Allowances(player);
}

RecordList<AdImpressionDTO> Advertising::Allowances(Player& player) {
    const auto& impressions = player.Get<AdvertisersState>().Impressions;
    RecordList<AdImpressionDTO> allowances;
    for (const auto& [placement, row] : Storage::GetGrid<AdV2GSI>()->Values()) {
        AdImpressionDTO left = LeftFor(player, placement, *row);
        left.IsOwed = row->PerformCustomReward && FindWatched(impressions, left.VideoAd) != impressions.end();
        allowances.push_back(std::make_shared<AdImpressionDTO>(left));
    }
    return allowances;
}

std::int32_t Advertising::EndOfPerks(Player& player) {
    const auto& state = player.Get<AdvertisingState>();
    const auto lasts =
        static_cast<std::int32_t>(ConfigHelper::GetTimeSpan(ConfigTypes::adperk_expiration_time).TotalSeconds());
    return state.PerkViews.Size() > 0 && lasts > 0 ? state.PerksSince + lasts : INT32_MAX;
}

// Only players in the test group get perks, and only while their advertisements earn little.
bool Advertising::OffersPerks(Player& player) {
    constexpr const char* test = "ab_ad_perk_test";
    return player.Tx.Now() < EndOfPerks(player) && ConfigHelper::GetBool(ConfigTypes::ad_perk_test) &&
           player.Get<AccountState>().IsInTest(test) &&
           UserAdsEcpmHelper::IsCohortFeatureEnabled(test, false, player.Get<AdvertisingState>().Ecpms);
}

AdPerkViews Advertising::PerksOf(Player& player) {
    const auto& views = player.Get<AdvertisingState>().PerkViews;
    return views.Size() > 0 && OffersPerks(player) ? views : AdPerkViews();
}

}
