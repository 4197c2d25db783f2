/*
 * Answers the whole advertising interface with constants: queries return false, zero or nothing,
 * commands do nothing, and a call that takes a callback reports false through it. The class adds
 * no fields and raises none of the availability events that it inherits, so listeners hear nothing
 * from here.
 */
#pragma once

#include "client/foundation/Service.h"
#include "client/partners/IAdvertisingService.h"

namespace tolvex {

// Without advertisements: every request fails at once.
class AdvertisingDisabledService : public IAdvertisingService, public IServiceBase {
public:
    void Initialise() override {}

    bool IsInitializedAndReady() const override { return false; }
    std::string CurrentIOSIDFA() const override { return {}; }
    std::string IronSourceUserIdentifier() const override { return {}; }

    bool IsVideoAdsAvailable(VideoAd) const override { return false; }
    // The callback runs before this call returns, while a real video would report later. A caller
    // must therefore have its own state ready before it asks. The false means that no reward was
    // earned.
    void ShowVideoAd(VideoAd, const Delegate<bool>& onComplete, const VideoAdOptions&) override { onComplete(false); }
    void OweReward(VideoAd) override {}
    void ShowSurveyAd(VideoAd, const Delegate<bool>& onComplete) override { onComplete(false); }
    // The ignored bool asks for a reward on closing; even then the answer is false.
    void ShowInterstitialAd(InterstitialAd, const Delegate<bool>& onComplete, bool) override { onComplete(false); }
    bool IsInterstitialAdReady(InterstitialAd) const override { return false; }
    void PreloadInterstitialAds(InterstitialAd) override {}
    void PreloadVideoAds() override {}
    void PreloadSurvey() override {}

    bool IsOfferwallAvailable() const override { return false; }
    void ShowOfferwall(IronSourceOfferwallPlacement) override {}
    void RequestIOSIDFAConsent(ConsentShowPlace) override {}
    void SetUserID(const std::string&) override {}
    void SetCustomParameter(OfferwallCustomParameter, const std::string&) override {}

    std::int16_t DailyViewsRemaining(VideoAd) const override { return 0; }
    std::int16_t TotalViewsRemaining(VideoAd) const override { return 0; }
    void UpdateAdViews(std::span<const AdImpressionDTO>) override {}
    // An empty optional says that there is no amount at all, which callers can tell apart from a
    // reward of 0.
    std::optional<std::int32_t> GetCashRewardFromAd(VideoAd, std::optional<int>) const override { return {}; }
    std::optional<std::int32_t> GetCreditRewardFromAd(VideoAd, std::optional<int>) const override { return {}; }
    ItemIdCounts GetTotalAdRewardDepndingOnGymTierAndVipLevel(const AdV2GRSI&, VideoAd) const override { return {}; }

    void LaunchTestSuite() override {}
    void ValidateIntegration() override {}
};

}
