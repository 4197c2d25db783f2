/*
 * Reports itself as initialized and every kind of advertisement as ready, so callers reach the
 * show methods without loading anything. The flag given at construction decides whether a rewarded
 * show asks first or succeeds straight away.
 */
#pragma once

#include "client/partners/ads/IAdsProvider.h"

namespace tolvex {

// For developers: asks whether an advertisement counts as watched.
class EmptyAds : public IAdsProvider {
public:
    explicit EmptyAds(bool showsDialogues) : shouldShowDialogueToWatchAd(showsDialogues) {}

    bool IsInitializedAndReady() const override { return true; }
    bool IsRewardedVideoAvailable() const override { return true; }
    bool IsInterstitialReady() const override { return true; }
    void Initialize(const std::string&) override {}
    void ShowRewardedVideoAd(VideoAd videoAd, const Delegate<bool>& onComplete) override;
    void ShowInterstitialAd(InterstitialAd interstitialAd, const Delegate<bool>& onComplete) override;

private:
    bool shouldShowDialogueToWatchAd;
};

}
