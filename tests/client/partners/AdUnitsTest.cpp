/*
 * Checks how two rewarded units are requested, compared and shown, with a partner that answers a
 * request only when the test says so. The provider asks for a unit, and the test delivers it,
 * refuses it or leaves the request open. Running the world lets retry delays and waiting times
 * pass. The results for the player are collected in answers.
 */
#include "base/engine/World.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/partners/ads/ApplovinAdsProvider.h"

#include <gmock/gmock.h>

#include <set>

namespace tolvex {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// An advertising partner controlled by the test.
struct Partner : IAdMediation {
    std::set<std::string> ready;
    std::vector<std::string> asked;
    std::vector<std::string> shown;

    // Reports success within the call, so both units have already been requested when the fixture
    // is ready.
    void InitializeSdk() override { OnSdkInitialized(true); }
    bool IsAdReady(AdFormat, const std::string& unitId) const override { return ready.contains(unitId); }
    void LoadAd(AdFormat, const std::string& unitId) override { asked.push_back(unitId); }
    void ShowAd(AdFormat, const std::string& unitId, const std::string&) override {
        // A shown ad is used up; the unit becomes ready again only through Deliver.
        ready.erase(unitId);
        shown.push_back(unitId);
    }

    void Deliver(const std::string& unitId, double revenue) {
        // Marked as ready before the event, because a listener may ask IsAdReady right away.
        ready.insert(unitId);
        Rewarded.OnAdLoaded(unitId, {.AdUnitIdentifier = unitId, .Revenue = revenue});
    }
    void Refuse(const std::string& unitId) {
        Rewarded.OnAdLoadFailed(unitId, {AdvertisementRefusal::NothingToShow, "none"});
    }
};

struct AdUnitsTest : testing::Test, Trackable {
    World world;
    std::shared_ptr<Partner> partner = std::make_shared<Partner>();
    std::shared_ptr<ApplovinAdsProvider> provider;
    std::vector<bool> answers;

    AdUnitsTest() {
        VekServiceRegistar::RegisterAndRunAllServices();
        provider = std::make_shared<ApplovinAdsProvider>(
            partner,
            RewardedUnits{std::make_shared<ApplovinAdUnitRewarded>(*partner, "high", "High Bid Rewarded Video"),
                          std::make_shared<ApplovinAdUnitRewarded>(*partner, "usual", "Default Rewarded Video")},
            InterstitialUnits{}, 4);
        provider->Initialize("");
    }
    // Called while answers and provider still exist; they are gone by the time the Trackable base
    // is destroyed.
    ~AdUnitsTest() override { EndLife(); }

    void Show() {
        provider->ShowRewardedVideoAd(VideoAd::DailyGift, {this, [this](bool watched) { answers.push_back(watched); }});
    }
};

TEST_F(AdUnitsTest, RetryLessAndLessOften) {
    EXPECT_THAT(partner->asked, ElementsAre("high", "usual"));
    // With this unit loaded, only "high" is requested in the loop below.
    partner->Deliver("usual", 0.001);
    // Each refusal doubles the delay, up to 64 seconds. The checks stand half a second on either
    // side: for 8 there is no request at 7.5 and one by 8.5. Preloading in between must not
    // shorten the delay.
    for (const double wait : {2, 4, 8, 16, 32, 64, 64}) {
        partner->asked.clear();
        partner->Refuse("high");
        world.Run(wait - 0.5);
        provider->PreloadVideoAds(); // like each visit to the hub
        EXPECT_THAT(partner->asked, IsEmpty()) << wait;
        world.Run(1);
        EXPECT_THAT(partner->asked, ElementsAre("high")) << wait;
    }
    partner->Deliver("high", 0.002);
    partner->ready.erase("high");
    partner->Refuse("high");
    partner->asked.clear();
    world.Run(2.5);
    EXPECT_THAT(partner->asked, ElementsAre("high")) << "a success resets the delay";
    partner->asked.clear();
    // This request stays unanswered. It went out about 2 seconds into the last run, so it is 59.5
    // seconds old after this one and 69.5 after the next.
    world.Run(59);
    EXPECT_THAT(partner->asked, IsEmpty());
    world.Run(10);
    EXPECT_THAT(partner->asked, ElementsAre("high")) << "a request times out after a minute";
}

TEST_F(AdUnitsTest, ShowTheBestPaidOne) {
    struct Case {
        double high;
        double usual;
        std::string shown;
    };
    // On a tie the first unit wins, and a revenue of -1 doesn't make it lose to 0.01 either.
    for (const Case& one :
         {Case{0.004, 0.01, "usual"}, Case{0.01, 0.004, "high"}, Case{-1, 0.01, "high"}, Case{0.01, 0.01, "high"}}) {
        partner->shown.clear();
        partner->Deliver("high", one.high);
        partner->Deliver("usual", one.usual);
        Show();
        EXPECT_THAT(partner->shown, ElementsAre(one.shown)) << one.high << " against " << one.usual;
        // Closes the ad before the next case. The ad that lost stays ready and gets a new revenue
        // from the next Deliver.
        partner->Rewarded.OnAdHidden(one.shown);
    }
}

// Waits a few seconds for a better ad that is still loading, then shows the one that is ready.
TEST_F(AdUnitsTest, WaitBrieflyForABetterOne) {
    partner->Deliver("usual", 0.001);
    Show();
    world.Run(1);
    EXPECT_THAT(partner->shown, IsEmpty());
    partner->Deliver("high", 0.002);
    world.Run(0.1);
    EXPECT_THAT(partner->shown, ElementsAre("high"));

    partner->Rewarded.OnAdHidden("high");
    Show();
    // The provider was built with 4 as its last argument. At 3.8 seconds it still waits for
    // "high", and by 4.2 it has shown "usual".
    world.Run(3.8);
    EXPECT_THAT(partner->shown, ElementsAre("high"));
    world.Run(0.4);
    EXPECT_THAT(partner->shown, ElementsAre("high", "usual"));
    EXPECT_THAT(answers, IsEmpty()) << "the partner reports the result";
}

TEST_F(AdUnitsTest, FailWhenNoneIsReady) {
    std::string error;
    provider->OnVideoAdShowFailed += {this, [&](const AdError& told) { error = told.Message; }};
    Show();
    // The refusal comes within the call: with no ad ready at all, there is no waiting for a better
    // one.
    EXPECT_THAT(answers, ElementsAre(false));
    EXPECT_EQ(error, "Rewarded ad not ready");
}

}
}
