#pragma once

#include "base/engine/Routine.h"
#include "client/partners/ads/IAdMediation.h"

#include <optional>
#include <string>

namespace tolvex {

// One unit of the mediation, which loads one advertisement at a time, and what the game knows about it. Only the
// mediation knows whether an advertisement is ready. After a failed load it retries, with growing pauses.
class ApplovinAdUnitBase : public Trackable {
public:
    static constexpr float preloadTimeoutSeconds = 60;
    static constexpr float minRetryDelaySeconds = 2;
    static constexpr float maxRetryDelaySeconds = 64;
    static constexpr int mostRetriesCounted = 16;

    // After a failure the state is PendingPreload until the next request.
    MEMBER_ENUMERATION(LoadState, std::int32_t, Idle = 0, PendingPreload = 1, Preloading = 2);

    const std::string& Id() const { return id; }
    const std::string& Name() const { return name; }
    LoadState State() const { return state; }
    bool IsBusy() const { return state != LoadState::Idle; }
    bool IsPreloading() const { return state == LoadState::Preloading; }
    int LoadRetryAttempt() const { return loadRetryAttempt; }
    double LoadStartedRealtime() const { return loadStartedRealtime; }
    std::optional<std::int32_t> LoadAgeMs() const;
    bool Matches(const std::string& idOrName) const { return idOrName == id || idOrName == name; }
    bool IsAdReady() const { return mediation.IsAdReady(format, id); }

    // Revenue of one impression in dollars; -1 while unknown.
    double LoadedRevenue() const { return loadedRevenue; }
    const std::string& LoadedRevenuePrecision() const { return loadedRevenuePrecision; }
    bool HasValidLoadedRevenue() const { return loadedRevenue >= 0; }
    bool HasUsableLoadedRevenue() const { return loadedRevenue > 0; }
    void ClearLoadedAdInfo();

    // A unit that pays better is shown first, as soon as it is ready.
    bool IsHeldFromShow() const { return isHeldFromShow; }
    void SetHeldFromShow(bool value) { isHeldFromShow = value; }

    void RequestPreload(float delaySeconds);
    void RequestImmediateLoadIfNotInFlight();
    void ScheduleLoadRetry(bool isFallbackReady);
    void SetLoadFinished(bool success, const AdInfo* adInfo);

    static std::int32_t ToMilliseconds(double seconds);

protected:
    ApplovinAdUnitBase(AdFormat format, IAdMediation& mediation, std::string id, std::string name)
        : format(format), mediation(mediation), id(std::move(id)), name(std::move(name)) {}
    bool Show(const std::string& placement);

private:
    void ExecuteLoad();
    Routine LoadLater(float delaySeconds);
    Routine WatchLoad();

    AdFormat format;
    IAdMediation& mediation;
    std::string id;
    std::string name;
    RoutineHandle pendingLoad;
    RoutineHandle preloadTimeout;
    LoadState state = LoadState::Idle;
    int loadRetryAttempt = 0;
    double loadStartedRealtime = -1;
    double loadSucceededRealtime = -1;
    double loadedRevenue = -1;
    std::string loadedRevenuePrecision;
    bool isHeldFromShow = false;
};

class ApplovinAdUnitRewarded : public ApplovinAdUnitBase {
public:
    ApplovinAdUnitRewarded(IAdMediation& mediation, std::string id, std::string name)
        : ApplovinAdUnitBase(AdFormat::Rewarded, mediation, std::move(id), std::move(name)) {}
    ~ApplovinAdUnitRewarded() override { EndLife(); }
    // False when there is no advertisement.
    bool ShowRewardedAd(const std::string& placement) { return Show(placement); }
};

class ApplovinAdUnitInterstitial : public ApplovinAdUnitBase {
public:
    ApplovinAdUnitInterstitial(IAdMediation& mediation, std::string id, std::string name)
        : ApplovinAdUnitBase(AdFormat::Interstitial, mediation, std::move(id), std::move(name)) {}
    ~ApplovinAdUnitInterstitial() override { EndLife(); }
    bool ShowInterstitialAd(const std::string& placement) { return Show(placement); }
};

}
