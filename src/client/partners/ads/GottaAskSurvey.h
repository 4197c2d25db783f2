/*
 * Lets a survey library act as a source of advertisements, so that the game can offer surveys
 * through the same calls as rewarded videos. It reports itself ready at all times, but offers a
 * video only while its availability flag is set. Interstitials don't exist here, so a request for
 * one is answered with false at once.
 */
#pragma once

#include "client/partners/ads/IAdsProvider.h"
#include "client/partners/ads/ISurveyLibrary.h"

#include <memory>

namespace tolvex {

// Paid surveys that are used like videos. The server gives the reward, which grows with the number of answers.
class GottaAskSurvey : public IAdsProvider, public Trackable {
public:
    explicit GottaAskSurvey(std::shared_ptr<ISurveyLibrary> library) : library(std::move(library)) {}
    ~GottaAskSurvey() override { EndLife(); }

    bool IsInitializedAndReady() const override { return true; }
    bool IsRewardedVideoAvailable() const override { return isRewardedVideoAvailable; }
    bool IsInterstitialReady() const override { return false; }
    void Initialize(const std::string& sdkID) override;
    void ShowRewardedVideoAd(VideoAd videoAd, const Delegate<bool>& onComplete) override;
    void PreloadVideoAds() override { UpdateSurveyAvailability(); }
    void ShowInterstitialAd(InterstitialAd, const Delegate<bool>& onComplete) override { onComplete(false); }

private:
    void UpdateSurveyAvailability();
    void OnSurveyCompleted(const SurveyResult& result);
    static void Claim(std::int32_t amount);

    std::shared_ptr<ISurveyLibrary> library;
    Delegate<bool> rewardedAdLastCompletionCallback;
    // Starts as false, so no survey is offered before the flag has been set.
    bool isRewardedVideoAvailable = false;
};

}
