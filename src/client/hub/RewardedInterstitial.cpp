/*
 * Decides whether a rewarded ad can be shown now, and shows it if so. The first call starts the
 * clock and preloads an ad; later calls wait for the cooldown and for a loaded ad. Closing an ad
 * restarts the cooldown.
 */
#include "client/hub/RewardedInterstitial.h"

#include "base/core/CustomDate.h"
#include "base/core/Process.h"
#include "client/foundation/Service.h"
#include "client/partners/IAdvertisingService.h"
#include "client/partners/ads/InterstitialAdHelper.h"

namespace tolvex {

namespace {

// Per process: a new hub doesn't restart the cooldown.
struct Interstitials : Trackable {
    std::optional<DateTime> sessionStartTime;

    bool Show() {
        auto* const advertising = Service::TryGet<IAdvertisingService>();
        if (!advertising || !InterstitialAdHelper::IsRewardedInterstitialFeatureEnabled()) return false;
        if (!sessionStartTime) {
            const double cooldown = InterstitialAdHelper::RewardedInterstitialCooldownSeconds();
            // Backdates the start so that the first wait is 60 seconds whatever the cooldown. With
            // a cooldown of 300, the start lies 240 seconds in the past and the 300 are over 60
            // seconds from now.
            sessionStartTime = CustomDate::ServerNow() + TimeSpan::FromSeconds(60 - cooldown);
            advertising->PreloadInterstitialAds(InterstitialAd::Interstitial);
        }
        if (!InterstitialAdHelper::HasRewardedInterstitialCooldownElapsed(*sessionStartTime)) return false;
        if (!advertising->IsInterstitialAdReady(InterstitialAd::Interstitial)) {
            // Asks for an ad again, so a later return to the hub can find one ready.
            advertising->PreloadInterstitialAds(InterstitialAd::Interstitial);
            return false;
        }
        advertising->ShowInterstitialAd(InterstitialAd::Interstitial, {this, &Interstitials::HandleClosed}, true);
        return true;
    }

private:
    void HandleClosed(bool) { sessionStartTime = CustomDate::ServerNow(); }
};

}

bool ShowRewardedInterstitial() {
    return Process::Get<Interstitials>().Show();
}

}
