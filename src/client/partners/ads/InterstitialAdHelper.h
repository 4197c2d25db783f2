#pragma once

#include "base/core/DateTime.h"

namespace tolvex {

// Whether the player may be shown advertisements that come by themselves.
class InterstitialAdHelper {
public:
    static bool IsRewardedInterstitialFeatureEnabled();
    // Between the end of one and the next.
    static double RewardedInterstitialCooldownSeconds();
    static bool HasRewardedInterstitialCooldownElapsed(DateTime sessionStartTime);
};

}
