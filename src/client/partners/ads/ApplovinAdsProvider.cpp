/*
 * Plays rewarded and interstitial advertisements, each kind from a list of units. The order of the
 * rewarded units is their priority. Initialize connects the mediation's events to handlers that
 * update the unit with the given id, raise this provider's own events and start the next loads. A
 * rewarded show may first wait some frames for an earlier unit that is still loading. After a show
 * the later units are held back, until a unit before them loads or fails to load, a display fails
 * or a wait runs out. Interstitials are chosen by revenue alone, without waits or holds.
 */
#include "client/partners/ads/ApplovinAdsProvider.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/core/Text.h"
#include "base/engine/World.h"
#include "client/foundation/Constant.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/Service.h"

#include <algorithm>

namespace tolvex {

namespace {

AdError ErrorOf(const AdFailure& failure) {
    return {failure.Message, static_cast<std::int32_t>(failure.Code)};
}

AdImpressionRevenueEventData CreateRevenueEventData(const AdInfo& info, AdFormat format) {
    return {.MediationName = "Applovin",
            .AdNetwork = info.NetworkName,
            .InstanceName = {},
            .PlacementName = info.Placement,
            .AdUnit = info.AdUnitIdentifier,
            .AdFormat = Enumeration::Name(format),
            .CurrencyCode = "USD",
            .Revenue = info.Revenue};
}

bool IsReady(const std::shared_ptr<ApplovinAdUnitRewarded>& unit) {
    return unit->IsAdReady();
}

// A unit that is known to pay more comes first; otherwise the order of the units decides.
bool ComesFirst(const std::shared_ptr<ApplovinAdUnitRewarded>& a, const std::shared_ptr<ApplovinAdUnitRewarded>& b) {
    return a->HasUsableLoadedRevenue() && b->HasUsableLoadedRevenue() && a->LoadedRevenue() > b->LoadedRevenue();
}

// Units that wait after a failure continue to wait.
template<class Units>
void LoadIdle(const Units& units) {
    // Ready units need no check here, because RequestPreload returns for them without loading.
    for (const auto& unit : units)
        if (!unit->IsBusy()) unit->RequestPreload(0);
}

template<class Units>
void DropUnnamed(Units& units) {
    // Removes null pointers as well as units without an id, so the rest of the class can use each
    // unit without a null check.
    std::erase_if(units, [](const auto& unit) { return !unit || Text::IsBlank(unit->Id()); });
}

}

ApplovinAdsProvider::ApplovinAdsProvider(std::shared_ptr<IAdMediation> library, RewardedUnits rewarded,
                                         InterstitialUnits interstitials, double waitSeconds)
    : mediation(std::move(library)),
      rewardedVideoAdUnits(std::move(rewarded)),
      interstitialAdUnits(std::move(interstitials)),
      higherPriorityInFlightShowWaitSeconds(waitSeconds) {
    // Erasing keeps the order of the units that stay, and with it their priority. The counts
    // logged below are those of the usable units.
    DropUnnamed(rewardedVideoAdUnits);
    DropUnnamed(interstitialAdUnits);
    Log::i(Format("Applovin ad units configured: {0} rewarded, {1} interstitial", rewardedVideoAdUnits.size(),
                  interstitialAdUnits.size()));
}

// The handlers are connected before InitializeSdk is called at the end, so that no event is
// missed, even one that is raised during that call.
void ApplovinAdsProvider::Initialize(const std::string&) {
    Log::i("Applovin Starting initialization");
    mediation->OnSdkInitialized += {this, &ApplovinAdsProvider::HandleInitialized};

    auto& rewarded = mediation->Rewarded;
    rewarded.OnAdLoaded += {this, &ApplovinAdsProvider::HandleRewardedLoaded};
    rewarded.OnAdLoadFailed += {this, &ApplovinAdsProvider::HandleRewardedLoadFailed};
    rewarded.OnAdDisplayed += {this, [this](const std::string&) { OnVideoAdOpened(); }};
    rewarded.OnAdDisplayFailed += {this, &ApplovinAdsProvider::HandleRewardedDisplayFailed};
    rewarded.OnAdRevenuePaid += {this, [this](const std::string&, const AdInfo& info) {
                                     OnVideoRevenue(CreateRevenueEventData(info, AdFormat::Rewarded));
                                 }};
    // Listeners get the placement, which is the name of the VideoAd that ShowRewardedVideoAd
    // passed to the unit.
    rewarded.OnAdReceivedReward +=
        {this, [this](const std::string&, const AdInfo& info) { OnVideoAdRewarded(info.Placement); }};
    rewarded.OnAdRewardDelayed += {this, [this](const std::string&) { OnRewardDelayed(); }};
    rewarded.OnAdHidden += {this, &ApplovinAdsProvider::HandleRewardedHidden};

    auto& interstitial = mediation->Interstitial;
    // A loaded interstitial only updates its unit. Unlike a rewarded one, it raises no event of
    // this provider.
    interstitial.OnAdLoaded += {this, [this](const std::string& id, const AdInfo& info) {
                                    if (auto* const unit = GetInterstitialAdUnit(id))
                                        unit->SetLoadFinished(true, &info);
                                }};
    interstitial.OnAdLoadFailed += {this, &ApplovinAdsProvider::HandleInterstitialLoadFailed};
    interstitial.OnAdDisplayed += {this, [this](const std::string& id) {
                                       if (GetInterstitialAdUnit(id)) OnInterstitialAdOpened();
                                   }};
    interstitial.OnAdDisplayFailed += {this, &ApplovinAdsProvider::HandleInterstitialDisplayFailed};
    interstitial.OnAdRevenuePaid +=
        {this, [this](const std::string& id, const AdInfo& info) {
             if (GetInterstitialAdUnit(id)) OnInterstitialRevenue(CreateRevenueEventData(info, AdFormat::Interstitial));
         }};
    interstitial.OnAdRewardDelayed += {this, [this](const std::string&) { OnRewardDelayed(); }};
    interstitial.OnAdHidden += {this, &ApplovinAdsProvider::HandleInterstitialHidden};
    mediation->InitializeSdk();
}

void ApplovinAdsProvider::HandleInitialized(bool success) {
    // The flag must be set before PreloadVideoAds, which loads nothing without it. Interstitials
    // are not loaded here; they wait for a call of PreloadInterstitialAds.
    isInitializedSuccessfully = success;
    if (!success) return void(Log::e("Applovin SDK initialization failed"));
    Log::i("Applovin SDK initialized");
    PreloadVideoAds();
}

// Loading

bool ApplovinAdsProvider::IsRewardedVideoAvailable() const {
    // Held units count as available too, although ShowReadyRewardedAd passes them over until they
    // are released.
    return std::ranges::any_of(rewardedVideoAdUnits, &IsReady);
}

bool ApplovinAdsProvider::IsInterstitialReady() const {
    return std::ranges::any_of(interstitialAdUnits, [](const auto& unit) { return unit->IsAdReady(); });
}

// Without units it reports that no video is available. Before the initialisation it does nothing,
// and HandleInitialized calls it again on success.
void ApplovinAdsProvider::PreloadVideoAds() {
    if (rewardedVideoAdUnits.empty()) {
        Log::e("Applovin PreloadVideoAds skipped: no rewarded ad units configured for this platform");
        return OnVideoAdUnavailable();
    }
    if (isInitializedSuccessfully) LoadIdle(rewardedVideoAdUnits);
}

void ApplovinAdsProvider::LaunchTestSuite() {
    Log::i("Applovin Launching test suite", LogGroup::Advertising);
    PreloadVideoAds();
    PreloadInterstitialAds();
    ValidateIntegration();
}

void ApplovinAdsProvider::ValidateIntegration() {
    const auto tell = [](const auto& unit) {
        // A revenue of 0 is known and gets printed, while -1 means unknown and leaves the text
        // out.
        const std::string revenue =
            unit->HasValidLoadedRevenue() ? Format(", revenue {0:0.0000}", unit->LoadedRevenue()) : "";
        Log::i(Format("[IntegrationHelper] {0} {1}: {2}{3}", unit->Name(), unit->Id(),
                      unit->IsAdReady() ? "ready" : Enumeration::Name(unit->State()), revenue));
    };
    std::ranges::for_each(rewardedVideoAdUnits, tell);
    std::ranges::for_each(interstitialAdUnits, tell);
}

void ApplovinAdsProvider::PreloadInterstitialAds() {
    if (interstitialAdUnits.empty())
        Log::w("Applovin PreloadInterstitialAds skipped: no interstitial ad units configured");
    // With no units this loop does nothing, so the warning above needs no return.
    if (isInitializedSuccessfully) LoadIdle(interstitialAdUnits);
}

void ApplovinAdsProvider::PreloadRewardedAdForEcpmSample() {
    if (ecpmSamplePreloadCallCount >= maxEcpmSamplePreloadCalls)
        return void(Log::w(Format("Applovin eCPM sample preload limit reached: {0}", maxEcpmSamplePreloadCalls),
                           LogGroup::Advertising));
    if (!isInitializedSuccessfully || rewardedVideoAdUnits.empty()) return;
    // Takes the unit with the lowest priority. If it is ready, loading or waiting for a retry,
    // nothing is requested.
    ApplovinAdUnitRewarded& last = *rewardedVideoAdUnits.back();
    if (last.IsAdReady() || last.IsBusy())
        return void(Log::w("Applovin is loaded or loading , not calling preload for eCPM: " + last.Name(),
                           LogGroup::Advertising));
    // Only calls that really request a load count towards the limit. Those that return earlier do
    // not.
    ++ecpmSamplePreloadCallCount;
    Log::i(Format("Applovin Preloading rewarded ad for eCPM tracking ({0}/{1}): {2}", ecpmSamplePreloadCallCount,
                  maxEcpmSamplePreloadCalls, last.Name()),
           LogGroup::Advertising);
    last.RequestPreload(0);
}

// Gives the number of units when the id is unknown. Callers must compare the result with the size
// before they use it as an index.
std::size_t ApplovinAdsProvider::GetRewardedAdUnitIndex(const std::string& unitId) const {
    return static_cast<std::size_t>(
        std::ranges::find(rewardedVideoAdUnits, unitId, [](const auto& unit) { return unit->Id(); }) -
        rewardedVideoAdUnits.begin());
}

// Loads the units before the given position at once, even those that pause after a failure. With
// 2, units 0 and 1 are asked. The index of an unknown id equals the size, so then all units are
// asked.
void ApplovinAdsProvider::StartUnresolvedHigherPriorityLoads(std::size_t shown) {
    for (std::size_t i = 0; i < std::min(shown, rewardedVideoAdUnits.size()); ++i)
        rewardedVideoAdUnits[i]->RequestImmediateLoadIfNotInFlight();
}

// Asks the units before the first ready one, or all of them if none is ready.
void ApplovinAdsProvider::StartUnresolvedHigherPriorityLoads() {
    StartUnresolvedHigherPriorityLoads(
        static_cast<std::size_t>(std::ranges::find_if(rewardedVideoAdUnits, &IsReady) - rewardedVideoAdUnits.begin()));
}

void ApplovinAdsProvider::HandleRewardedLoaded(const std::string& unitId, const AdInfo& adInfo) {
    const std::size_t index = GetRewardedAdUnitIndex(unitId);
    if (index < rewardedVideoAdUnits.size()) {
        rewardedVideoAdUnits[index]->SetLoadFinished(true, &adInfo);
        // The units after this one were waiting for a better one to settle, and now it has. If
        // unit 1 of three loads, unit 2 is released, but unit 1 stays held until unit 0 settles.
        // This happens before the events below, so that listeners see the new state.
        ReleaseThoseAfter(index);
        rewardedDiagnostics.OnRewardedLoaded(rewardedVideoAdUnits, rewardedVideoAdUnits[index].get(), adInfo);
    }
    OnAdLoaded({adInfo.Revenue, adInfo.RevenuePrecision, adInfo.Placement, adInfo.NetworkName});
    OnVideoAdAvailable();
}

void ApplovinAdsProvider::HandleRewardedLoadFailed(const std::string& unitId, const AdFailure& failure) {
    // Tells whether another advertisement can still be shown. Only without one are listeners told
    // that no video is available.
    const bool hasFallback = IsRewardedVideoAvailable();
    const std::size_t index = GetRewardedAdUnitIndex(unitId);
    // The copied pointer keeps the unit alive while listeners run.
    const auto unit = index < rewardedVideoAdUnits.size() ? rewardedVideoAdUnits[index] : nullptr;
    Log::w(Format(
        "Applovin Failed to load rewarded ad: name={0}, adUnitId={1}, errorCode={2}, errorMessage={3}, fallbackReady={4}",
        unit ? unit->Name() : "", unitId, failure.Code, failure.Message, hasFallback));
    // Sets the unit to Idle, without which ScheduleLoadRetry below would skip it as busy.
    if (unit) unit->SetLoadFinished(false, nullptr);
    if (unit) ReleaseThoseAfter(index);
    OnVideoAdLoadFailed(ErrorOf(failure));
    if (!hasFallback) OnVideoAdUnavailable();
    // Comes after the events. If a listener has already started a new load, the unit is busy and
    // no retry is planned on top of it.
    if (unit) unit->ScheduleLoadRetry(hasFallback);
}

// Showing

void ApplovinAdsProvider::ReportMissing() {
    if (!IsRewardedVideoAvailable()) OnVideoAdUnavailable();
}

// Calls onComplete itself only when no advertisement can start. After a successful start the
// outcome reaches listeners through the events for reward, closing and failure.
void ApplovinAdsProvider::ShowRewardedVideoAd(VideoAd videoAd, const Delegate<bool>& onComplete) {
    const std::string placement = Enumeration::Name(videoAd);
    Log::i("Applovin Start showing video ad for type: " + placement);
    ApplovinRewardedAdsDiagnostics::LogShowRequested(rewardedVideoAdUnits);
    if (rewardedVideoAdUnits.empty()) {
        OnVideoAdShowFailed({"No rewarded ad units configured", 0});
        OnVideoAdUnavailable();
        return onComplete(false);
    }
    // One show can wait at a time. A second request is answered with false and raises no failure
    // event, so the waiting one goes on undisturbed.
    if (pendingRewardedShowWaitRoutine) {
        Log::w("Applovin ShowRewardedVideoAd ignored: higher-priority wait already in progress");
        return onComplete(false);
    }
    // Must come before the check below, which counts only units in Preloading. A better unit that
    // was pausing after a failure starts to load here and can then be waited for.
    StartUnresolvedHigherPriorityLoads();
    if (!ShouldWaitForHigherPriorityUnit()) return ShowReadyRewardedAd(placement, onComplete);
    ApplovinRewardedAdsDiagnostics::LogShowWait(higherPriorityInFlightShowWaitSeconds,
                                                higherPriorityInFlightShowWaitSeconds);
    pendingRewardedShowWaitRoutine =
        Service::Get<IFrameHookService>().StartRoutine(WaitForHigherPriorityThenShow(placement, onComplete));
}

// Whether a unit is loading that comes before all ready ones.
bool ApplovinAdsProvider::ShouldWaitForHigherPriorityUnit() const {
    // Goes through the units by priority. If unit 0 is loading and unit 1 is ready, the answer is
    // true. If unit 0 is ready and not held, or is not loading while unit 1 is ready and not held,
    // it is false. If nothing after the loading unit is ready, it is also false, and the show
    // fails at once instead of waiting without a fallback.
    for (auto unit = rewardedVideoAdUnits.begin(); unit != rewardedVideoAdUnits.end(); ++unit) {
        if ((*unit)->IsAdReady() && !(*unit)->IsHeldFromShow()) return false;
        if ((*unit)->IsPreloading()) return std::any_of(unit + 1, rewardedVideoAdUnits.end(), &IsReady);
    }
    return false;
}

// The parameters are taken by value because the routine lives on after ShowRewardedVideoAd has
// returned, when references could point to objects that are gone.
Routine ApplovinAdsProvider::WaitForHigherPriorityThenShow(std::string placement, Delegate<bool> onComplete) {
    OnRewardedHighPriorityWaitStarted();
    const Time& time = World::Current().GetTime();
    const double deadline = time.RealNow() + higherPriorityInFlightShowWaitSeconds;
    // Checks once a frame. With a wait of 3 seconds begun at 100, the loop ends by the first frame
    // at or after 103, or earlier when the better unit loads or fails.
    while (time.RealNow() < deadline && ShouldWaitForHigherPriorityUnit())
        co_await NextFrame();
    OnRewardedHighPriorityWaitFinished();
    // Cleared before the show, since a callback may request another advertisement, and that would
    // be refused while a wait seems to run.
    pendingRewardedShowWaitRoutine = {};
    // Still true only when the time ran out. The fallback may be held, and without this release
    // ShowReadyRewardedAd would leave it out.
    if (ShouldWaitForHigherPriorityUnit()) ReleaseAll();
    ShowReadyRewardedAd(placement, onComplete);
}

void ApplovinAdsProvider::ShowReadyRewardedAd(const std::string& placement, const Delegate<bool>& onComplete) {
    RewardedUnits candidates;
    std::ranges::copy_if(rewardedVideoAdUnits, std::back_inserter(candidates),
                         [](const auto& unit) { return unit->IsAdReady() && !unit->IsHeldFromShow(); });
    std::ranges::stable_sort(candidates, &ComesFirst);
    if (!Constant::Build().IsReleaseBuild())
        ApplovinRewardedAdsDiagnostics::LogReadyCandidates(rewardedVideoAdUnits, candidates);
    for (const auto& unit : candidates) {
        // Both values are copied before the show, because a successful show clears them in the
        // unit and the log below still needs them.
        const double revenue = unit->LoadedRevenue();
        const std::string precision = unit->LoadedRevenuePrecision();
        // The advertisement may no longer be ready by now, so the next candidate gets its turn.
        if (!unit->ShowRewardedAd(placement)) continue;
        const std::size_t shown = GetRewardedAdUnitIndex(unit->Id());
        // With three units and unit 0 shown, units 1 and 2 are held, so the next show prefers a
        // fresh advertisement of unit 0. With unit 1 shown, only unit 2 is held, and unit 0 is
        // asked to load at once.
        HoldThoseAfter(shown);
        StartUnresolvedHigherPriorityLoads(shown);
        return rewardedDiagnostics.LogShowSucceeded(rewardedVideoAdUnits, *unit, revenue, precision);
    }
    ApplovinRewardedAdsDiagnostics::LogShowFailed(rewardedVideoAdUnits);
    Log::w("Applovin rewarded ad not ready");
    OnVideoAdShowFailed({"Rewarded ad not ready", 0});
    OnVideoAdUnavailable();
    // Reached only when no candidate could be shown. The caller gets its answer before new loads
    // begin.
    onComplete(false);
    PreloadVideoAds();
}

void ApplovinAdsProvider::HoldThoseAfter(std::size_t shown) {
    for (std::size_t i = shown + 1; i < rewardedVideoAdUnits.size(); ++i)
        rewardedVideoAdUnits[i]->SetHeldFromShow(true);
}

void ApplovinAdsProvider::ReleaseThoseAfter(std::size_t settled) {
    for (std::size_t i = settled + 1; i < rewardedVideoAdUnits.size(); ++i)
        rewardedVideoAdUnits[i]->SetHeldFromShow(false);
}

void ApplovinAdsProvider::ReleaseAll() {
    Log::i("Applovin Higher-priority wait cap reached, releasing leftover fallback holds");
    for (const auto& unit : rewardedVideoAdUnits)
        unit->SetHeldFromShow(false);
}

void ApplovinAdsProvider::HandleRewardedHidden(const std::string& unitId) {
    OnVideoAdClosed();
    const std::size_t index = GetRewardedAdUnitIndex(unitId);
    if (index < rewardedVideoAdUnits.size()) rewardedVideoAdUnits[index]->ClearLoadedAdInfo();
    // Earlier units load at once, even during a retry pause. PreloadVideoAds then covers the idle
    // ones, including the unit just shown, and leaves the remaining pauses alone.
    StartUnresolvedHigherPriorityLoads(index);
    PreloadVideoAds();
    ReportMissing();
}

void ApplovinAdsProvider::HandleRewardedDisplayFailed(const std::string& unitId, const AdFailure& failure) {
    Log::e(Format("Applovin Failed to display rewarded ad: adUnitId={0}, errorCode={1}, errorMessage={2}", unitId,
                  failure.Code, failure.Message));
    const std::size_t index = GetRewardedAdUnitIndex(unitId);
    if (index < rewardedVideoAdUnits.size()) rewardedVideoAdUnits[index]->ClearLoadedAdInfo();
    OnVideoAdShowFailed(ErrorOf(failure));
    // This unit showed nothing, so the units that were held for it may step in.
    if (index < rewardedVideoAdUnits.size()) ReleaseThoseAfter(index);
    StartUnresolvedHigherPriorityLoads(index);
    PreloadVideoAds();
    ReportMissing();
}

// Advertisements between screens

ApplovinAdUnitInterstitial* ApplovinAdsProvider::GetInterstitialAdUnit(const std::string& unitId) const {
    const auto found = std::ranges::find(interstitialAdUnits, unitId, [](const auto& unit) { return unit->Id(); });
    return found == interstitialAdUnits.end() ? nullptr : found->get();
}

// As with rewarded videos, onComplete is called here only when nothing could be shown.
void ApplovinAdsProvider::ShowInterstitialAd(InterstitialAd interstitialAd, const Delegate<bool>& onComplete) {
    InterstitialUnits candidates;
    std::ranges::copy_if(interstitialAdUnits, std::back_inserter(candidates),
                         [](const auto& unit) { return unit->IsAdReady(); });
    // The highest revenue comes first, and an unknown one counts as -1. Revenues of 0.5, -1 and 2
    // are tried as 2, 0.5 and -1, and equal ones keep their order.
    std::ranges::stable_sort(candidates, std::greater(), [](const auto& unit) { return unit->LoadedRevenue(); });
    for (const auto& unit : candidates)
        if (unit->ShowInterstitialAd(Enumeration::Name(interstitialAd)))
            return void(Log::i("Applovin Selected interstitial=" + unit->Name()));
    Log::w("Applovin interstitial not ready");
    onComplete(false);
    PreloadInterstitialAds();
}

void ApplovinAdsProvider::HandleInterstitialLoadFailed(const std::string& unitId, const AdFailure& failure) {
    Log::w(Format("Applovin Failed to load interstitial ad: adUnitId={0}, errorCode={1}, errorMessage={2}", unitId,
                  failure.Code, failure.Message));
    const bool hasFallback = IsInterstitialReady();
    auto* const unit = GetInterstitialAdUnit(unitId);
    if (!unit) return;
    // Must come before the retry, which skips a unit that is still marked as loading. The fallback
    // value is used only for the log.
    unit->SetLoadFinished(false, nullptr);
    unit->ScheduleLoadRetry(hasFallback);
}

void ApplovinAdsProvider::HandleInterstitialHidden(const std::string& unitId) {
    auto* const unit = GetInterstitialAdUnit(unitId);
    // An unknown id ends the handler without an event, while HandleRewardedHidden reports the
    // closing in any case.
    if (!unit) return;
    unit->ClearLoadedAdInfo();
    OnInterstitialAdClosed();
    PreloadInterstitialAds();
}

void ApplovinAdsProvider::HandleInterstitialDisplayFailed(const std::string& unitId, const AdFailure& failure) {
    auto* const unit = GetInterstitialAdUnit(unitId);
    if (!unit) return;
    // Cleared before the event and the new load, so that the old revenue is not taken for that of
    // the next advertisement.
    unit->ClearLoadedAdInfo();
    OnInterstitialAdShowFailed(ErrorOf(failure));
    PreloadInterstitialAds();
}

}
