/*
 * Stands in for real advertisements: a rewarded one succeeds at once or as the dialogue is
 * answered, an interstitial opens and closes immediately.
 */
#include "client/partners/ads/EmptyAds.h"

#include "client/screens/PopupSystem.h"

namespace tolvex {

void EmptyAds::ShowRewardedVideoAd(VideoAd videoAd, const Delegate<bool>& onComplete) {
    if (!shouldShowDialogueToWatchAd) return onComplete(true);
    // Both buttons share this copy, which must outlive the call.
    const auto told = std::make_shared<Delegate<bool>>(onComplete);
    PopupSystem::Instance().ShowConfirmationPopup(
        "Currently displaying video ad " + Enumeration::Name(videoAd) + ". Should the ad be successfully watched?",
        {told, [told] { (*told)(true); }}, {told, [told] { (*told)(false); }}, {.highLightConfirmation = false});
}

void EmptyAds::ShowInterstitialAd(InterstitialAd, const Delegate<bool>&) {
    OnInterstitialAdOpened();
    OnInterstitialAdClosed();
}

}
