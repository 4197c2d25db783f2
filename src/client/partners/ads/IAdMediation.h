#pragma once

#include "base/core/Event.h"
#include "shared/messages/Advertisements.h"

#include <string>

namespace tolvex {

ENUMERATION(AdFormat, std::int32_t, Rewarded = 0, Interstitial = 1);

// The mediation's data about an advertisement.
struct AdInfo {
    std::string AdUnitIdentifier;
    std::string Placement;
    std::string NetworkName;
    double Revenue = -1; // of one impression, in dollars
    std::string RevenuePrecision;
    std::int32_t LatencyMillis = 0;
};

struct AdFailure {
    AdvertisementRefusal Code{};
    std::string Message;
};

// The interface of the library that finds, loads and shows full-screen advertisements. It never retries by itself. It
// holds one advertisement per unit; a second load request meanwhile gets no callback. Main thread only.
class IAdMediation {
public:
    virtual ~IAdMediation() = default;

    // The events of one format, with the id of the unit.
    struct Events {
        Event<const std::string&, const AdInfo&> OnAdLoaded;
        Event<const std::string&, const AdFailure&> OnAdLoadFailed;
        Event<const std::string&> OnAdDisplayed;
        Event<const std::string&, const AdFailure&> OnAdDisplayFailed;
        // These come before OnAdHidden, or not at all.
        Event<const std::string&, const AdInfo&> OnAdRevenuePaid;
        Event<const std::string&, const AdInfo&> OnAdReceivedReward;
        Event<const std::string&> OnAdRewardDelayed; // it was watched, but the partner hasn't confirmed this yet
        Event<const std::string&> OnAdHidden;
    };
    Events Rewarded;
    Events Interstitial;
    Event<bool> OnSdkInitialized; // whether it succeeded

    virtual void InitializeSdk() = 0;
    virtual bool IsAdReady(AdFormat format, const std::string& unitId) const = 0;
    virtual void LoadAd(AdFormat format, const std::string& unitId) = 0;
    virtual void ShowAd(AdFormat format, const std::string& unitId, const std::string& placement) = 0;
};

}
