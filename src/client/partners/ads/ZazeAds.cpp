/*
 * Shows rewarded advertisements through the kit of the web platform. A showing first asks the kit
 * whether there is an advertisement, and only then opens it and waits for its result. Preloading
 * asks the same question without using the answer.
 */
#include "client/partners/ads/ZazeAds.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "client/foundation/Constant.h"

namespace tolvex {

bool ZazeAds::IsInitializedAndReady() const {
    return Constant::Platform().currentPlatform == TargetPlatform::WebGL;
}

void ZazeAds::PrepareAd(const Delegate<bool>& done) {
    kit->CanShowRewardAd({this, [done](ZazeResult result, bool canShow) {
                              if (result != ZazeResult::Ok)
                                  Log::e(Format("Failed to prepare Zaze ad: {0}", result));
                              else if (!canShow)
                                  Log::i("Zaze ad is not available");
                              done(result == ZazeResult::Ok && canShow);
                          }});
}

void ZazeAds::ShowRewardedVideoAd(VideoAd videoAd, const Delegate<bool>& onComplete) {
    const auto ended = [this, onComplete](ZazeResult result) {
        if (result != ZazeResult::Ok) Log::e(Format("Failed to show Zaze reward ad: {0}", result));
        // The caller learns the result before the listeners of OnVideoAdClosed run. Only Ok earns
        // the reward; Cancelled gives false, just as Error does.
        onComplete(result == ZazeResult::Ok);
        OnVideoAdClosed();
    };
    PrepareAd({this, [=, this](bool canShow) {
                   // Leaves before OnVideoAdOpened, so a refusal sends neither the opening nor the
                   // closing event.
                   if (!canShow) return onComplete(false);
                   OnVideoAdOpened();
                   kit->ShowRewardAd(Enumeration::Name(videoAd), {this, ended});
               }});
}

void ZazeAds::LaunchTestSuite() {
    Log::i("IAdsProvider.LaunchTestSuite is not supported on Zaze");
}

}
