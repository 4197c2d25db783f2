#pragma once

#include "client/partners/ads/ApplovinRewardedAdsDiagnostics.h"
#include "client/partners/ads/IAdsProvider.h"

#include <memory>
#include <vector>

namespace tolvex {

using InterstitialUnits = std::vector<std::shared_ptr<ApplovinAdUnitInterstitial>>;

// Shows the advertisements of a mediation. Several rewarded units load in parallel, and the ready one that pays best is
// shown. It waits briefly for a better one that is still loading.
class ApplovinAdsProvider : public IAdsProvider, public Trackable {
public:
    // `rewarded` is sorted by priority, the highest first.
    ApplovinAdsProvider(std::shared_ptr<IAdMediation> mediation, RewardedUnits rewarded,
                        InterstitialUnits interstitials, double higherPriorityInFlightShowWaitSeconds);
    ~ApplovinAdsProvider() override { EndLife(); }

    Event<> OnRewardedHighPriorityWaitStarted;
    Event<> OnRewardedHighPriorityWaitFinished;

    bool IsInitializedAndReady() const override { return isInitializedSuccessfully; }
    bool IsRewardedVideoAvailable() const override;
    bool IsInterstitialReady() const override;
    void Initialize(const std::string& sdkID) override;
    void ShowRewardedVideoAd(VideoAd videoAd, const Delegate<bool>& onComplete) override;
    void PreloadVideoAds() override;
    void ShowInterstitialAd(InterstitialAd interstitialAd, const Delegate<bool>& onComplete) override;
    void PreloadInterstitialAds() override;
    // Reloads all units and logs the result of each.
    void LaunchTestSuite() override;
    void ValidateIntegration() override;

    // Finds out how much advertisements for this player earn. Done a few times per run.
    void PreloadRewardedAdForEcpmSample();

private:
    static constexpr int maxEcpmSamplePreloadCalls = 5;

    std::size_t GetRewardedAdUnitIndex(const std::string& unitId) const; // the number of units if the id is unknown
    bool ShouldWaitForHigherPriorityUnit() const;
    Routine WaitForHigherPriorityThenShow(std::string placement, Delegate<bool> onComplete);
    void ShowReadyRewardedAd(const std::string& placement, const Delegate<bool>& onComplete);
    void StartUnresolvedHigherPriorityLoads(std::size_t shown);
    void StartUnresolvedHigherPriorityLoads();
    void HoldThoseAfter(std::size_t shown);
    void ReleaseThoseAfter(std::size_t settled);
    void ReleaseAll();
    void ReportMissing();

    void HandleInitialized(bool success);
    void HandleRewardedLoaded(const std::string& unitId, const AdInfo& adInfo);
    void HandleRewardedLoadFailed(const std::string& unitId, const AdFailure& failure);
    void HandleRewardedHidden(const std::string& unitId);
    void HandleRewardedDisplayFailed(const std::string& unitId, const AdFailure& failure);
    void HandleInterstitialLoadFailed(const std::string& unitId, const AdFailure& failure);
    void HandleInterstitialHidden(const std::string& unitId);
    void HandleInterstitialDisplayFailed(const std::string& unitId, const AdFailure& failure);
    ApplovinAdUnitInterstitial* GetInterstitialAdUnit(const std::string& unitId) const;

    std::shared_ptr<IAdMediation> mediation;
    RewardedUnits rewardedVideoAdUnits;
    InterstitialUnits interstitialAdUnits;
    ApplovinRewardedAdsDiagnostics rewardedDiagnostics;
    double higherPriorityInFlightShowWaitSeconds;
    int ecpmSamplePreloadCallCount = 0;
    bool isInitializedSuccessfully = false;
    RoutineHandle pendingRewardedShowWaitRoutine;
};

}
