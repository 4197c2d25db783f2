/*
 * Keeps the state between a feature that asks for an advertisement and the provider that plays it.
 * A show call brings a delegate for its result, and the request or interstitial in progress is
 * shared with private functions for the reward and the completion. The handlers cover opening,
 * closing, rewards, revenue and failures. Readiness needs two flags, one for the plugin and one
 * for the service. Advertisements whose reward is still open are remembered in sets.
 */
#pragma once

#include "client/foundation/GameNotificationMessages.h"
#include "client/foundation/Service.h"
#include "client/partners/ads/AdData.h"
#include "client/partners/ads/IAdsProvider.h"

#include <map>
#include <memory>
#include <set>

namespace tolvex {

// A declaration is enough here, because a shared_ptr member can hold a type that is still
// incomplete. Code that calls this provider's own methods needs its header.
class ApplovinAdsProvider;

// Shows advertisements of this platform's provider and requests their rewards from the server. One rewarded
// advertisement and one between screens can run at a time. Each calls back once, after the server's response.
class AdvertisingService : public IAdvertisingService, public IServiceBase, public IServiceScope, public Trackable {
public:
    // EndLife runs in the destructor body, while the members of this class still exist.
    ~AdvertisingService() override { EndLife(); }

    void Initialise() override;
    void Enable() override;
    // Only the flag changes. A request in progress and pluginInitalised stay as they are, so this
    // call does not end a running advertisement.
    void Disable() override { enabled = false; }

    // After Disable the answer is false even if the plugin has been initialised.
    bool IsInitializedAndReady() const override { return pluginInitalised && enabled; }
    std::string CurrentIOSIDFA() const override { return {}; }
    std::string IronSourceUserIdentifier() const override;

    bool IsVideoAdsAvailable(VideoAd videoAd) const override;
    void ShowVideoAd(VideoAd videoAd, const Delegate<bool>& onComplete, const VideoAdOptions& options) override;
    void OweReward(VideoAd videoAd) override;
    void ShowSurveyAd(VideoAd videoAd, const Delegate<bool>& onComplete) override;
    void ShowInterstitialAd(InterstitialAd interstitialAd, const Delegate<bool>& onComplete,
                            bool grantRewardOnClose) override;
    bool IsInterstitialAdReady(InterstitialAd) const override;
    void PreloadInterstitialAds(InterstitialAd) override;
    void PreloadVideoAds() override;
    void PreloadSurvey() override;

    bool IsOfferwallAvailable() const override { return false; }
    void ShowOfferwall(IronSourceOfferwallPlacement) override;
    void RequestIOSIDFAConsent(ConsentShowPlace) override {}
    void SetUserID(const std::string& id) override;
    void SetCustomParameter(OfferwallCustomParameter key, const std::string& value) override;

    std::int16_t DailyViewsRemaining(VideoAd videoAd) const override;
    std::int16_t TotalViewsRemaining(VideoAd videoAd) const override;
    void UpdateAdViews(std::span<const AdImpressionDTO> adImpressions) override;
    std::optional<std::int32_t> GetCashRewardFromAd(VideoAd video, std::optional<int> gymTier) const override;
    std::optional<std::int32_t> GetCreditRewardFromAd(VideoAd video, std::optional<int> gymTier) const override;
    ItemIdCounts GetTotalAdRewardDepndingOnGymTierAndVipLevel(const AdV2GRSI&, VideoAd videoAd) const override;

    // Needs provider to be set already, as does ValidateIntegration below.
    void LaunchTestSuite() override { provider->LaunchTestSuite(); }
    void ValidateIntegration() override { provider->ValidateIntegration(); }

private:
    // Both types stay incomplete in this header, which the shared pointers to them allow.
    struct RewardedAdData;
    struct InterstitialAdData;
    using Request = std::shared_ptr<RewardedAdData>;
    using Interstitial = std::shared_ptr<InterstitialAdData>;

    void CreateProviders();
    void TryInitialise();
    void Listen();
    void HandleUserInfo(const UserInfoUpdatedGM& message);
    const AdData* Find(VideoAd videoAd) const;

    bool OffersRemoval(const Request& request);
    // By value, since the request may end inside these functions.
    void Proceed(Request request, bool watched);
    void Reward(Request request);
    void Complete(Request request, bool result);
    void CheckClosed(const Request& request);
    void TellNoReward(Request request, const std::string& why);
    void CountClick(int change) const;

    void HandleVideoOpened();
    void HandleVideoClosed();
    void HandleVideoRewarded(const std::string& network);
    void HandleRewardDelayed();
    void HandleVideoRevenue(const AdImpressionRevenueEventData& revenue);
    void HandleVideoShowFailed(const AdError& error);
    void HandleVideoLoadFailed(const AdError& error);
    void HandleVideoAvailable();
    void HandleSurveyAvailability(bool available);
    void HandleAdLoaded(const AdLoadedEventData& ad);
    void TrackEcpm(float ecpm);
    void HandleInterstitialOpened();
    void HandleInterstitialClosed();
    void HandleInterstitialShowFailed(const AdError& error);
    // Takes its own share, like the request functions above, so the object outlives a reset of
    // currentShowingInterstitial.
    void RewardInterstitial(Interstitial interstitial);
    void CompleteInterstitial(Interstitial interstitial, bool result);
    void Mute();
    void Unmute();

    std::shared_ptr<IAdsProvider> provider;
    std::shared_ptr<ApplovinAdsProvider> mobileAdsProvider; // the same provider, on platforms that use it
    std::shared_ptr<IAdsProvider> gottaAskSurveyProvider;
    // Entries of a std::map do not move when others are added, so a pointer to one stays valid
    // until that entry is erased.
    std::map<VideoAd, AdData> adsData;
    std::set<VideoAd> handedOver; // watched, and the reward is left to a feature
    // As a set it holds an advertisement once, even if it is added twice.
    std::set<VideoAd> owed;
    std::vector<float> earlyEcpms; // of advertisements that were loaded before the login
    Request currentShowingRewardedVideo;
    Interstitial currentShowingInterstitial;
    // Only the lifetime matters, so the type is erased. Letting go of the last share runs the
    // deleter.
    std::shared_ptr<const void> adWait; // a loading cover while a better advertisement is still loading
    bool pluginInitalised = false;
    bool enabled = false;
    bool isMuted = false;
};

}
