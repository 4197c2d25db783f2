/*
 * Declares the web platform's kit on top of the mediation, with room for one waiting question and
 * one running showing.
 */
#pragma once

#include "client/partners/ads/AdMediation.h"
#include "client/partners/ads/ZazeAds.h"

namespace tolvex {

// The kit of the web platform, with the same partner as on all platforms.
class ZazeAdsKit : public IZazeAdsKit, public Trackable {
public:
    ZazeAdsKit(std::shared_ptr<IAdMediation> mediation, std::string unitId);

    void CanShowRewardAd(const Delegate<ZazeResult, bool>& done) override;
    void ShowRewardAd(const std::string& placement, const Delegate<ZazeResult>& done) override;
    std::string GameUserID() const override;

private:
    // Empties asked before the call, so each question is answered once and its callback can
    // already ask the next one.
    void Answer(ZazeResult result, bool canShow) { std::exchange(asked, {})(result, canShow); }

    std::shared_ptr<IAdMediation> mediation;
    std::string unitId;
    Delegate<ZazeResult, bool> asked;
    Delegate<ZazeResult> shown;
    bool isRewarded = false;
};

}
