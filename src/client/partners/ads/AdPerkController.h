#pragma once

#include "base/core/DateTime.h"
#include "base/core/Delegate.h"
#include "client/foundation/CountDownTimer.h"
#include "shared/enums/AdPerkRewardType.h"
#include "shared/rules/PlayerPerks.h"

#include <optional>

namespace tolvex {

struct GetAdPerkStatusResponse;

// Perks that the player earns with videos: how many were watched for each, and when the perks expire. The server
// counts.
class AdPerkController : public Trackable {
public:
    static AdPerkController& Get(); // of the current player

    static bool IsFeatureActive();
    // Empty if the perks never expire.
    static std::optional<TimeSpan> TimeFromFirstVideo();
    std::optional<DateTime> ExpiryTime() const; // empty before the first video
    bool HasExpired() const;
    std::int32_t GetWatchCount(std::int32_t perkId) const;
    // 1 without such a perk.
    static double GetMultiplier(AdPerkRewardType type);

    // Uses the result of the last minute, unless `force` is set.
    void RefreshStatus(const Delegate<bool>& done = {}, bool force = false);
    static void ShowPopup();
    void WatchAdForPerk(std::int32_t perkId);

private:
    void ApplyServerStatus(const GetAdPerkStatusResponse& response);
    void Report(std::int32_t perkId);

    AdPerkViews watchCounts;
    std::optional<DateTime> activationDate;
    CountDownTimer timer;                        // until the perks expire
    std::optional<double> lastSuccessfulRefresh; // in real time
    bool isRefreshing = false;
    bool isWatchingAd = false;
};

}
