#pragma once

#include "client/partners/ads/IAdsProvider.h"

#include <memory>

namespace tolvex {

ENUMERATION(ZazeResult, std::int32_t, Ok = 0, Error = 1, Cancelled = 2);

// The interface of the web platform that hosts the game. The platform finds and loads advertisements by itself.
class IZazeAdsKit {
public:
    virtual ~IZazeAdsKit() = default;
    virtual void CanShowRewardAd(const Delegate<ZazeResult, bool>& done) = 0;
    virtual void ShowRewardAd(const std::string& placement, const Delegate<ZazeResult>& done) = 0;
    virtual std::string GameUserID() const = 0;
};

// Advertisements of the web platform; it only has rewarded ones.
class ZazeAds : public IAdsProvider, public Trackable {
public:
    explicit ZazeAds(std::shared_ptr<IZazeAdsKit> kit) : kit(std::move(kit)) {}
    ~ZazeAds() override { EndLife(); }

    bool IsInitializedAndReady() const override;
    std::string AdsUserIdentifier() const override { return kit->GameUserID(); }
    bool IsRewardedVideoAvailable() const override { return true; }
    bool IsInterstitialReady() const override { return false; }
    void Initialize(const std::string&) override {}
    void ShowRewardedVideoAd(VideoAd videoAd, const Delegate<bool>& onComplete) override;
    void PreloadVideoAds() override { PrepareAd({}); }
    void ShowInterstitialAd(InterstitialAd, const Delegate<bool>& onComplete) override { onComplete(false); }
    void LaunchTestSuite() override;

private:
    void PrepareAd(const Delegate<bool>& done);

    std::shared_ptr<IZazeAdsKit> kit;
};

}
