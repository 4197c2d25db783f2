#pragma once

#include "client/partners/ads/ApplovinAdUnit.h"

#include <memory>
#include <vector>

namespace tolvex {

using RewardedUnits = std::vector<std::shared_ptr<ApplovinAdUnitRewarded>>; // the highest priority first

// Logs why a unit was chosen, and how late the units with higher priority were.
class ApplovinRewardedAdsDiagnostics {
public:
    static void LogShowRequested(const RewardedUnits& units);
    static void LogShowWait(double remainingSeconds, double capSeconds);
    static void LogReadyCandidates(const RewardedUnits& units, const RewardedUnits& candidates);
    void LogShowSucceeded(const RewardedUnits& units, const ApplovinAdUnitRewarded& selected, double revenue,
                          const std::string& precision);
    static void LogShowFailed(const RewardedUnits& units);
    void OnRewardedLoaded(const RewardedUnits& units, const ApplovinAdUnitRewarded* loaded, const AdInfo& adInfo);

    static std::string ResolveSelectionReason(const RewardedUnits& units, const ApplovinAdUnitRewarded& selected,
                                              double revenue);

private:
    void TrackShownWhileHigherPriorityUnavailable(const RewardedUnits& units, int shown);

    // A unit that was shown because a better one wasn't ready, and the time.
    struct Stopgap {
        int index;
        double shownAt;
    };
    std::optional<Stopgap> stopgap;
};

}
