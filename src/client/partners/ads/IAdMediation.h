#pragma once

#include "base/core/Event.h"
#include "shared/messages/Advertisements.h"

#include <string>

namespace tolvex {

ENUMERATION(AdFormat, std::int32_t, Rewarded = 0, Interstitial = 1);

// An advertisement as the mediation sees it.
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

// What the game asks of the library that finds advertisements, loads them and shows them full-screen. It never tries again
// by itself. Of each unit it holds one; whoever asks for a second load meanwhile hears nothing. Main thread only.
class IAdMediation {
public:
    virtual ~IAdMediation() = default;

    // What becomes of those of one format, by the id of their unit.
    struct Events {
        Event<const std::string&, const AdInfo&> OnAdLoaded;
        Event<const std::string&, const AdFailure&> OnAdLoadFailed;
        Event<const std::string&> OnAdDisplayed;
        Event<const std::string&, const AdFailure&> OnAdDisplayFailed;
        // These come before it is hidden, or not at all.
        Event<const std::string&, const AdInfo&> OnAdRevenuePaid;
        Event<const std::string&, const AdInfo&> OnAdReceivedReward;
        Event<const std::string&> OnAdHidden;
    };
    Events Rewarded;
    Events Interstitial;
    Event<bool> OnSdkInitialized; // whether it worked

    virtual void InitializeSdk() = 0;
    virtual bool IsAdReady(AdFormat format, const std::string& unitId) const = 0;
    virtual void LoadAd(AdFormat format, const std::string& unitId) = 0;
    virtual void ShowAd(AdFormat format, const std::string& unitId, const std::string& placement) = 0;
};

}
