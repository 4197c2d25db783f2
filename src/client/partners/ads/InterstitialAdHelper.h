#pragma once

#include "base/core/DateTime.h"

namespace tolvex {

// Whether the player may be shown advertisements that they didn't request.
class InterstitialAdHelper {
public:
    static bool IsRewardedInterstitialFeatureEnabled();
    // From the end of one advertisement to the next.
    static double RewardedInterstitialCooldownSeconds();
    static bool HasRewardedInterstitialCooldownElapsed(DateTime sessionStartTime);
};

}
