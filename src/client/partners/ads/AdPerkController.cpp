/*
 * Keeps how many videos the current player has watched for each perk and turns these counts into
 * the multipliers that other features ask for. Counts change in two places: ApplyServerStatus
 * merges the server's numbers, and Report adds one as soon as the server has accepted a watched
 * video. WatchAdForPerk starts a chain that goes through the advertising service to Report and
 * then to a forced RefreshStatus; isWatchingAd stays set until that chain ends, so only one video
 * runs at a time. AdPerksChanged is published after each change of the counts and when the perks
 * expire.
 */
#include "client/partners/ads/AdPerkController.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/core/ServerDateTime.h"
#include "base/engine/World.h"
#include "client/fighters/FighterHooks.h"
#include "client/gym/GymHooks.h"
#include "client/link/Ask.h"
#include "client/partners/AdPerksChanged.h"
#include "client/partners/IAdvertisingService.h"
#include "client/player/CohortsABTestingController.h"
#include "client/player/UserController.h"
#include "client/screens/PopupSystem.h"
#include "client/shop/Screens.h"
#include "shared/data/Storage.h"
#include "shared/messages/Advertising.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/tables/AdPerksGSI.h"
#include "texts/Errors.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

constexpr double SessionCacheSeconds = 60;

void TellChange() {
    MessageHub::Instance().Publish(AdPerksChanged(nullptr));
}

}

FILL_HOOK(AdPerkMultiplier, [](AdPerkRewardType type) { return std::optional(AdPerkController::GetMultiplier(type)); });
FILL_HOOK(AdvertisedPrestigeGeneration,
          [] { return std::optional(AdPerkController::GetMultiplier(AdPerkRewardType::PrestigeGeneration)); });
FILL_HOOK(AdvertisedGymCash,
          [] { return std::optional(AdPerkController::GetMultiplier(AdPerkRewardType::GymCashGeneration)); });

AdPerkController& AdPerkController::Get() {
    return Session::Get<AdPerkController>();
}

bool AdPerkController::IsFeatureActive() {
    return UserController::HasUserData() && CohortsABTestingController::IsAdPerkTestActive() && !Get().HasExpired();
}

// A configured duration of zero or less means that there is no expiry.
std::optional<TimeSpan> AdPerkController::TimeFromFirstVideo() {
    const TimeSpan lasts = ConfigHelper::GetTimeSpan(ConfigTypes::adperk_expiration_time);
    return lasts > TimeSpan() ? std::optional(lasts) : std::nullopt;
}

// The end needs a known activation date, at least one entry in the counts and a configured
// duration. Activated at 10:00 with a duration of 24 hours, the perks end at 10:00 on the next
// day.
std::optional<DateTime> AdPerkController::ExpiryTime() const {
    const auto lasts = TimeFromFirstVideo();
    const bool hasBegun = activationDate && watchCounts.Size() > 0;
    return hasBegun && lasts ? std::optional(*activationDate + *lasts) : std::nullopt;
}

// Without an end this is false, so a player who hasn't begun yet still finds the feature active
// and can watch a first video.
bool AdPerkController::HasExpired() const {
    const auto end = ExpiryTime();
    return end && ServerDateTime::TimeHasExpired(*end);
}

std::int32_t AdPerkController::GetWatchCount(std::int32_t perkId) const {
    const std::int32_t* const count = watchCounts.Find(perkId);
    return count ? *count : 0;
}

// Only the counts are filled in, without VIP points or a manager, so that the result holds nothing
// but the gain from videos.
double AdPerkController::GetMultiplier(AdPerkRewardType type) {
    if (Get().watchCounts.Size() == 0 || !IsFeatureActive()) return 1;
    return PlayerPerks{.VipPoints = 0, .Manager = {}, .Advertised = Get().watchCounts}.AdvertisedGain(type);
}

// Passes true to `done` if the counts are recent enough or were just loaded, and false if the
// feature is inactive, the request failed or another one is still running, even with `force`.
// After a success at second 100, a call at 150 is answered without a request, and a call at 160
// asks the server again.
void AdPerkController::RefreshStatus(const Delegate<bool>& done, bool force) {
    const double now = World::Current().GetTime().RealNow();
    if (!IsFeatureActive() || isRefreshing) return done(false);
    if (!force && lastSuccessfulRefresh && now - *lastSuccessfulRefresh < SessionCacheSeconds) return done(true);
    isRefreshing = true;
    const auto answered = [this, done](const GetAdPerkStatusResponse& response) {
        isRefreshing = false;
        lastSuccessfulRefresh = World::Current().GetTime().RealNow();
        ApplyServerStatus(response);
        done(true);
    };
    const auto failed = [this, done](std::int16_t code) {
        // Must be cleared before `done` runs: Report refreshes again from that callback and would
        // otherwise be turned away as a second request.
        isRefreshing = false;
        Log::e(Format("AdPerk: GetAdPerkStatus failed with error {0}", code));
        done(false);
    };
    Ask(Operations::GetAdPerkStatusOp, {},
        {.answered = {this, answered}, .failed = {this, failed}, .failure = Failure::IsSilent});
}

// For an unchanged activation date the higher count of each perk wins: with 3 known here and 2 in
// the response, it stays 3. A different date means another period, for which only the server's
// counts are taken.
void AdPerkController::ApplyServerStatus(const GetAdPerkStatusResponse& response) {
    const AdPerkViews known = std::exchange(watchCounts, response.AdPerkWatchCounts);
    // A response that was sent while the player was watching doesn't count that video yet.
    if (activationDate == response.ActivationDate)
        for (const auto& [perk, count] : known)
            watchCounts[perk] = std::max(watchCounts[perk], count);
    // Stored after the comparison, which needs the old date, and before ExpiryTime, which reads
    // the new one.
    activationDate = response.ActivationDate;
    timer.StopTimer();
    // No count changes at the end, but listeners must still be told, because GetMultiplier returns
    // 1 from then on.
    if (const auto end = ExpiryTime()) timer.Start(*end, TellChange);
    TellChange();
}

void AdPerkController::ShowPopup() {
    if (!IsFeatureActive()) return void(Log::w("AdPerk: ShowPopup called while feature is inactive."));
    Get().RefreshStatus({}, true);
    PopupSystem::Instance().Show(Popups::AdPerksPopup);
}

void AdPerkController::WatchAdForPerk(std::int32_t perkId) {
    const auto perk = Storage::GetGrid<AdPerksGSI>()->Get(perkId);
    auto* const advertising = Service::TryGet<IAdvertisingService>();
    const bool isMaxed = perk && GetWatchCount(perkId) >= perk->TotalAdsToMax();
    if (!IsFeatureActive() || !perk || isMaxed || isWatchingAd || !advertising) {
        Log::w(Format("AdPerk: nothing can be watched for perk {0} now.", perkId));
        return;
    }
    if (!advertising->IsVideoAdsAvailable(VideoAd::AdPerk)) {
        const bool isOverForToday = advertising->DailyViewsRemaining(VideoAd::AdPerk) <= 0;
        PopupSystem::Instance().ShowMessagePopup(isOverForToday ? ErrorMessages::MaxAdViewsReached
                                                                : ErrorMessages::OperationNotAllowedInCurrentState);
        return;
    }
    // Has to be set before ShowVideoAd, which can call back at once, for example with false while
    // another ad is running. Set afterwards, the flag would stay true and block further videos.
    isWatchingAd = true;
    const auto watched = [this, perkId](bool toTheEnd) {
        if (toTheEnd) return Report(perkId);
        isWatchingAd = false;
    };
    advertising->ShowVideoAd(VideoAd::AdPerk, {this, watched}, {.autoShowReward = true});
}

// Reports a watched video to the server. It counts there even if the new counts can't be loaded now.
void AdPerkController::Report(std::int32_t perkId) {
    const auto end = [this](bool) { isWatchingAd = false; };
    const auto counted = [this, perkId, end](const WatchPerkAdResponse&) {
        // Counted here first, so that the perk grows without waiting for the refresh.
        ++watchCounts[perkId];
        TellChange();
        // Forced, because a result of the last minute would lack this video. If it fails there is
        // one more attempt, and after that the flag is released whatever the outcome.
        RefreshStatus({this,
                       [this, end](bool isKnown) {
                           if (isKnown) return end(true);
                           RefreshStatus({this, end}, true);
                       }},
                      true);
    };
    const auto refused = [this](std::int16_t code) {
        isWatchingAd = false;
        // The player did watch the video, so it is handed back to the advertising service, which
        // then grants the next attempt without another one.
        Service::Get<IAdvertisingService>().OweReward(VideoAd::AdPerk);
        Log::e(Format("AdPerk: WatchPerkAd failed with error {0}", code));
    };
    Ask(Operations::WatchPerkAdOp, {.PerkId = perkId}, {.answered = {this, counted}, .failed = {this, refused}});
}

}
