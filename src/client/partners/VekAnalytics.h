#pragma once

#include "client/partners/IAnalyticsService.h"

namespace tolvex {

// What the game tells the analytics, one function a moment. Without the service nothing is told.
class VekAnalytics {
public:
    // `timeSeconds` since the step before.
    static void SendLoadingStep(const std::string& step, float timeSeconds, bool tutorialPassed);
    // The durations count when they are known, that is above 0.
    static void SendConnectionStuck(const std::string& loadingStep, const std::string& loadingState, int timeSeconds,
                                    std::int64_t lastOperationMilliseconds, std::int64_t averagePingMilliseconds);
    static void SendAddressableLoadFunnel(const std::string& path, bool success);
    static void SendAddressableLoadFail(const std::string& path, const std::string& operation,
                                        const std::string& error);

    static void SendEvent(const std::string& name, const AnalyticsParameters& parameters);
};

}
