/*
 * Decides from the player's test group, purchases and progress whether unrequested advertisements
 * may appear, and from the configuration how long to wait between them.
 */
#include "client/partners/ads/InterstitialAdHelper.h"

#include "base/core/CustomDate.h"
#include "base/core/Numbers.h"
#include "client/foundation/FirstSteps.h"
#include "client/player/CohortsABTestingController.h"
#include "client/shop/IAPController.h"
#include "shared/rules/ConfigHelper.h"

#include <algorithm>

namespace tolvex {

bool InterstitialAdHelper::IsRewardedInterstitialFeatureEnabled() {
    return CohortsABTestingController::IsRewardedInterstitialTestActive() &&
           !IAPController::IsRemovedAdsPackageUnlocked() && !IsOnboardingRunning() && !IsTutorialRunning();
}

double InterstitialAdHelper::RewardedInterstitialCooldownSeconds() {
    // Halves go to the even neighbour, so 2.5 gives 2 and 3.5 gives 4. A negative setting counts
    // as no wait.
    return std::max(Numbers::RoundHalfToEven(ConfigHelper::Get(ConfigTypes::interstitial_cooldown_min)), 0.0);
}

bool InterstitialAdHelper::HasRewardedInterstitialCooldownElapsed(DateTime sessionStartTime) {
    return (CustomDate::ServerNow() - sessionStartTime).TotalSeconds() >= RewardedInterstitialCooldownSeconds();
}

}
