/*
 * Turns the mediation's events for rewarded advertisements into direct replies. A question waits
 * in asked until a load succeeds or fails; a showing waits in shown until the advertisement is
 * hidden or can't be displayed.
 */
#include "client/partners/ads/ZazeAdsKit.h"

#include "client/player/UserController.h"

namespace tolvex {

ZazeAdsKit::ZazeAdsKit(std::shared_ptr<IAdMediation> library, std::string unit)
    : mediation(std::move(library)), unitId(std::move(unit)) {
    auto& events = mediation->Rewarded;
    events.OnAdLoaded += {this, [this](const std::string&, const AdInfo&) { Answer(ZazeResult::Ok, true); }};
    events.OnAdLoadFailed += {this, [this](const std::string&, const AdFailure& failure) {
                                  // Having nothing to show is a proper answer, so it gives Ok with
                                  // false. Other refusals are errors.
                                  const bool isAnswer = failure.Code == AdvertisementRefusal::NothingToShow;
                                  Answer(isAnswer ? ZazeResult::Ok : ZazeResult::Error, false);
                              }};
    events.OnAdReceivedReward += {this, [this](const std::string&, const AdInfo&) { isRewarded = true; }};
    events.OnAdHidden += {this, [this](const std::string&) {
                              // The reward event comes before this one or not at all, so the flag
                              // is final here.
                              std::exchange(shown, {})(isRewarded ? ZazeResult::Ok : ZazeResult::Cancelled);
                          }};
    events.OnAdDisplayFailed +=
        {this, [this](const std::string&, const AdFailure&) { std::exchange(shown, {})(ZazeResult::Error); }};
}

void ZazeAdsKit::CanShowRewardAd(const Delegate<ZazeResult, bool>& done) {
    if (mediation->IsAdReady(AdFormat::Rewarded, unitId)) return done(ZazeResult::Ok, true);
    // Ends an older question that is still waiting, because a second load request gets no callback
    // of its own. The load that is already running then answers the new question.
    Answer(ZazeResult::Cancelled, false);
    asked = done;
    mediation->LoadAd(AdFormat::Rewarded, unitId);
}

void ZazeAdsKit::ShowRewardAd(const std::string& placement, const Delegate<ZazeResult>& done) {
    // Clears the reward of the previous showing, which would otherwise pay for this one too.
    isRewarded = false;
    shown = done;
    mediation->ShowAd(AdFormat::Rewarded, unitId, placement);
}

std::string ZazeAdsKit::GameUserID() const {
    return std::to_string(UserController::CurrentOrLastUserID());
}

}
