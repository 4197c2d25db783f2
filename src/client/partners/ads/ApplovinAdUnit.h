#pragma once

#include "base/engine/Routine.h"
#include "client/partners/ads/IAdMediation.h"

#include <optional>
#include <string>

namespace tolvex {

// One unit of the mediation, for which one advertisement at a time is loaded, and what the game knows of it. Whether it has
// one is always asked of the mediation. It asks again after a load that failed, less and less often.
class ApplovinAdUnitBase : public Trackable {
public:
    static constexpr float preloadTimeoutSeconds = 60;
    static constexpr float minRetryDelaySeconds = 2;
    static constexpr float maxRetryDelaySeconds = 64;
    static constexpr int mostRetriesCounted = 16;

    // After a failure it is pending until it is asked for the next time.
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

    // Of one impression of what is loaded, in dollars; -1 as long as nobody knows.
    double LoadedRevenue() const { return loadedRevenue; }
    const std::string& LoadedRevenuePrecision() const { return loadedRevenuePrecision; }
    bool HasValidLoadedRevenue() const { return loadedRevenue >= 0; }
    bool HasUsableLoadedRevenue() const { return loadedRevenue > 0; }
    void ClearLoadedAdInfo();

    // Another one that pays better comes first as soon as it can.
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
    // False when there is none.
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
