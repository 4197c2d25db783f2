// Whoever comes back to the hub may be shown an advertisement that pays: not in his first minute, and then only now and again.
#include "base/core/Process.h"
#include "base/core/ServerDateTime.h"
#include "client/foundation/FirstSteps.h"
#include "client/foundation/Service.h"
#include "client/partners/IAdvertisingService.h"
#include "client/partners/PartnersHooks.h"
#include "client/player/CohortsABTestingController.h"
#include "client/player/UserController.h"
#include "client/player/UserUnlocks.h"
#include "shared/rules/ConfigHelper.h"

namespace tolvex {

namespace {

// Of the whole program: another hub does not begin anew.
struct Interstitials : Trackable {
    std::optional<DateTime> next;
    bool isShown = false;

    bool Show() {
        auto* const advertising = Service::TryGet<IAdvertisingService>();
        if (!advertising || isShown || !IsWanted()) return false;
        if (!next) next = CustomDate::ServerNow() + TimeSpan::FromSeconds(60);
        if (!ServerDateTime::TimeHasExpired(*next)) return false;
        if (!advertising->IsInterstitialAdReady(InterstitialAd::Interstitial)) {
            advertising->PreloadInterstitialAds(InterstitialAd::Interstitial);
            return false;
        }
        isShown = true;
        advertising->ShowInterstitialAd(InterstitialAd::Interstitial, {this, &Interstitials::HandleClosed}, true);
        return true;
    }

private:
    static bool IsWanted() {
        return CohortsABTestingController::IsRewardedInterstitialTestActive() && !IsOnboardingRunning() &&
               !IsTutorialRunning() && !UserController::UserUnlocks().IsUnlocked(Unlocks::RemoveAds);
    }
    void HandleClosed(bool) {
        isShown = false;
        next = CustomDate::ServerNow() + TimeSpan::FromMinutes(ConfigHelper::Get(ConfigTypes::interstitial_cooldown_min));
    }
};

}

FILL_HOOK(ShowRewardedInterstitial, [] { return Process::Get<Interstitials>().Show(); });

}
