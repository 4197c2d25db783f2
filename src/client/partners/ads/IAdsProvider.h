#pragma once

#include "base/core/Event.h"
#include "client/partners/IAdvertisingService.h"

#include <string>

namespace tolvex {

struct AdError {
    std::string Message;
    std::int32_t Code = 0;
};

struct AdLoadedEventData {
    double Revenue = 0; // expected from one impression
    std::string RevenuePrecision;
    std::string Placement;
    std::string NetworkName;

    float GetEcpm() const { return static_cast<float>(Revenue * 1000); }
};

// A source of advertisements. An earned reward is reported once: by `onComplete` with true or by OnVideoAdRewarded.
// `onComplete` gets false when there was nothing to show.
class IAdsProvider {
public:
    virtual ~IAdsProvider() = default;

    Event<> OnVideoAdOpened;
    Event<> OnVideoAdClosed;
    Event<> OnVideoAdAvailable;
    Event<> OnVideoAdUnavailable;
    Event<const std::string&> OnVideoAdRewarded; // with the source, if it is known
    Event<> OnRewardDelayed; // an advertisement was watched, but its reward only comes after the next login
    Event<const AdError&> OnVideoAdShowFailed;
    Event<const AdError&> OnVideoAdLoadFailed;
    Event<const AdImpressionRevenueEventData&> OnVideoRevenue;
    Event<const AdImpressionRevenueEventData&> OnInterstitialRevenue;
    Event<const AdLoadedEventData&> OnAdLoaded;
    Event<> OnInterstitialAdOpened;
    Event<> OnInterstitialAdClosed;
    Event<const AdError&> OnInterstitialAdShowFailed;

    virtual bool IsInitializedAndReady() const = 0;
    virtual std::string AdsUserIdentifier() const { return {}; }
    virtual bool IsRewardedVideoAvailable() const = 0;
    virtual bool IsInterstitialReady() const = 0;

    virtual void Initialize(const std::string& sdkID) = 0;
    virtual void ShowRewardedVideoAd(VideoAd videoAd, const Delegate<bool>& onComplete) = 0;
    virtual void PreloadVideoAds() {}
    virtual void ShowInterstitialAd(InterstitialAd interstitialAd, const Delegate<bool>& onComplete) = 0;
    virtual void PreloadInterstitialAds() {}
    virtual void SetUserID(const std::string&) {}

    // For developers.
    virtual void LaunchTestSuite() {}
    virtual void ValidateIntegration() {}
};

}
