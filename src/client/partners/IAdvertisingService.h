#pragma once

#include "base/core/Event.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/IronSourceOfferwallPlacement.h"
#include "shared/enums/VideoAd.h"

#include <optional>
#include <span>
#include <string>

namespace tolvex {

ENUMERATION(InterstitialAd, std::int32_t, Unknown = 0, Interstitial = 1);
ENUMERATION(OfferwallCustomParameter, std::int32_t, serverId = 0, gameUserId = 1);
ENUMERATION(ConsentShowPlace, std::int32_t, GameStart = 0, AdsShow = 1);

struct AdImpressionDTO;
struct AdV2GRSI;

// The revenue for showing an advertisement once.
struct AdImpressionRevenueEventData {
    std::string MediationName;
    std::string AdNetwork;
    std::string InstanceName;
    std::string PlacementName;
    std::string AdUnit;
    std::string AdFormat;
    std::string CurrencyCode;
    std::optional<double> Revenue;
};

struct VideoAdOptions {
    std::optional<std::int64_t> fighterId; // if the reward is for a fighter
    bool autoShowReward = false;
};

// Shows videos, surveys and advertisements between screens. Knows how many of each the player may still watch, and
// their rewards. Each call reports once whether the player earned the reward.
class IAdvertisingService {
public:
    virtual ~IAdvertisingService() = default;

    virtual bool IsInitializedAndReady() const = 0;
    virtual std::string CurrentIOSIDFA() const = 0;
    virtual std::string IronSourceUserIdentifier() const = 0;

    Event<bool> OnVideoAdAvailabilityStateChanged;
    Event<bool> OnOfferwallAvailabilityStateChanged;
    Event<bool> OnSurveyAvailabilityStateChanged;

    virtual bool IsVideoAdsAvailable(VideoAd videoAd) const = 0;
    virtual void ShowVideoAd(VideoAd videoAd, const Delegate<bool>& onComplete, const VideoAdOptions& options) = 0;
    // Call this when a feature couldn't give its own reward: the player's next try then needs no new video.
    virtual void OweReward(VideoAd videoAd) = 0;
    virtual void ShowSurveyAd(VideoAd videoAd, const Delegate<bool>& onComplete) = 0;
    virtual void ShowInterstitialAd(InterstitialAd interstitialAd, const Delegate<bool>& onComplete,
                                    bool grantRewardOnClose) = 0;
    virtual bool IsInterstitialAdReady(InterstitialAd interstitialAd) const = 0;
    virtual void PreloadInterstitialAds(InterstitialAd interstitialAd) = 0;
    virtual void PreloadVideoAds() = 0;
    virtual void PreloadSurvey() = 0;

    virtual bool IsOfferwallAvailable() const = 0;
    virtual void ShowOfferwall(IronSourceOfferwallPlacement offerwallPlacement) = 0;
    virtual void RequestIOSIDFAConsent(ConsentShowPlace showPlace) = 0;
    virtual void SetUserID(const std::string& id) = 0;
    virtual void SetCustomParameter(OfferwallCustomParameter key, const std::string& value) = 0;

    virtual std::int16_t DailyViewsRemaining(VideoAd videoAd) const = 0;
    virtual std::int16_t TotalViewsRemaining(VideoAd videoAd) const = 0;
    virtual void UpdateAdViews(std::span<const AdImpressionDTO> adImpressions) = 0;

    // Without a tier, uses that of the player's best gym.
    virtual std::optional<std::int32_t> GetCashRewardFromAd(VideoAd video, std::optional<int> gymTier) const = 0;
    virtual std::optional<std::int32_t> GetCreditRewardFromAd(VideoAd video, std::optional<int> gymTier) const = 0;
    virtual ItemIdCounts GetTotalAdRewardDepndingOnGymTierAndVipLevel(const AdV2GRSI& adGRSI,
                                                                      VideoAd videoAd) const = 0;

    // For developers.
    virtual void LaunchTestSuite() = 0;
    virtual void ValidateIntegration() = 0;
};

}
