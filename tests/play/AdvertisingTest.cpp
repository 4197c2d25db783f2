/*
 * Plays the game against a test server to check that videos, surveys and visits to advertisers pay
 * their rewards, also when a request fails, the connection breaks or the game restarts. A test
 * enters the gym, waits until a video is available and starts it with a button or through the
 * service. Pull and Advance send the server JSON that moves its clock or makes a named request
 * fail, stall or answer differently, while world->Run lets the game's own time pass. What the
 * player then sees or owns decides the result.
 */
#include "Watching.h"

#include "client/fighters/RosterScreens.h"
#include "client/fighters/Screens.h"
#include "client/fighters/StaminaRefill.h"
#include "client/foundation/Service.h"
#include "client/gym/Gym.h"
#include "client/partners/IAdvertisingService.h"
#include "client/player/CohortsABTestingController.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserUnlocks.h"
#include "client/recruiting/IRecruitableFighterService.h"
#include "client/screens/NotificationManager.h"
#include "client/shop/IAPController.h"
#include "client/shop/Screens.h"
#include "client/social/inbox/Screens.h"
#include "client/startup/CredentialStorage.h"
#include "shared/enums/Unlocks.h"
#include "shared/messages/Login.h"

namespace tolvex {
namespace {

// WaitForAds asks for this placement alone. Tests that show another one either rely on it being
// ready by then or ask for it as well.
constexpr VideoAd stamina = VideoAd::GetStamina_TrainingPopup;

struct AdvertisingTest : PlayedGame {
    static IAdvertisingService& Ads() { return Service::Get<IAdvertisingService>(); }

    // Beginners don't have the hub's button for videos yet.
    void PlayAsVeteran() {
        OpenWorld();
        // Written after the world is open but before the game starts, so that the start already
        // finds the device's id.
        CredentialStorage::Write("DeviceId", "veteran");
        Play();
    }
    // Some tests call this a second time to restart the game: it goes through the start again and
    // returns once the player is in the gym.
    void Play() {
        StartAgreed();
        ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
        world->Run(0.5);
    }
    void WaitForAds() {
        ASSERT_TRUE(StepUntil([&] { return Ads().IsVideoAdsAvailable(stamina); }, 40));
    }
    // Expects the hub with its button for videos. It returns right after the last click on "next"
    // without waiting for a result, because the callers expect different ones: thanks in one test,
    // a delayed reward in another.
    void AnswerSurvey() {
        Click("videos");
        ASSERT_TRUE(StepUntil([&] { return IsShown("survey"); }, 20));
        world->Run(0.3);
        ClickWithin("survey", "watch");
        world->Run(0.4);
        Photograph("ads-survey-invitation");
        Click("go");
        // One answer for each of the three questions. The window is awaited before every click,
        // since the next question may take a moment to appear.
        for (const char* answer : {"second", "first", "third"}) {
            ASSERT_TRUE(StepUntil([&] { return IsShown("SurveyWindow"); }, 20));
            Click(answer);
            world->Run(0.2);
            // The std::string makes this a comparison of texts; two const char pointers would be
            // compared by address.
            if (answer == std::string("third")) Photograph("ads-survey");
            ClickWithin("SurveyWindow", "next");
        }
    }
    // A fighter who has just trained.
    FighterPointer Tired() const { return Gym::Current()->OwnedFighters().front(); }
    // Opens the popup directly instead of through the hub, for the same fighter whose stamina the
    // tests read with Tired.
    void OpenRefill() {
        PopupSystem::Instance().Show(Popups::RefillStaminaPopup, StaminaRefill{Tired()});
        world->Run(0.4);
    }
};

TEST_F(AdvertisingTest, AVideoRefillsStaminaUnlessThePlayerLeavesEarly) {
    Play();
    WaitForAds();
    // Neither the early exit nor the failed start below may use up a view. The comparison with
    // before - 1 at the end therefore covers all three attempts: only the complete one counts.
    const std::int16_t before = Ads().DailyViewsRemaining(stamina);
    OpenRefill();
    const double tired = Tired()->Stamina();
    Photograph("ads-stamina");

    // Leaving early asks for confirmation and gives no reward.
    ClickWithin("RefillStaminaPopup", "watch");
    ASSERT_TRUE(StepUntil([&] { return IsShown("AdvertisementWindow"); }, 20));
    world->Run(3);
    Photograph("ads-page");
    ClickWithin("AdvertisementWindow", "cross");
    world->Run(0.3);
    Photograph("ads-leave");
    // The cross has only opened a question. Escape takes the question back and leaves the video
    // running, which is why the cross is clicked a second time before "leave".
    Press(Key::Escape);
    EXPECT_TRUE(IsShown("AdvertisementWindow") && !IsShown("leave")) << "the back key must not cost the reward";
    ClickWithin("AdvertisementWindow", "cross");
    world->Run(0.3);
    Click("leave");
    ASSERT_TRUE(StepUntil([&] { return Reads("no reward this time"); }, 20));
    EXPECT_EQ(Ads().DailyViewsRemaining(stamina), before);
    // Only the message is hidden. The refill popup below it stays open, and its button starts the
    // next attempt.
    PopupSystem::Instance().HideMessagePopup();

    WaitForAds();
    // With "times" at 1 just the next start fails with status 500; the attempt after it reaches
    // the partner normally.
    Pull(R"({"path": "Advertisements/Begin", "times": 1, "status": 500})");
    ClickWithin("RefillStaminaPopup", "watch");
    ASSERT_TRUE(StepUntil([&] { return Reads("No video is ready"); }, 20)) << "a failed start is not an early exit";
    PopupSystem::Instance().HideMessagePopup();

    WaitForAds();
    ClickWithin("RefillStaminaPopup", "watch");
    WatchToItsEnd(*this);
    ASSERT_TRUE(StepUntil([&] { return Ads().DailyViewsRemaining(stamina) == before - 1; }, 20));
    EXPECT_TRUE(StepUntil([&] { return Tired()->Stamina() >= tired; }, 10));
}

TEST_F(AdvertisingTest, StaminaMayArriveAfterItsPopupWasClosed) {
    ASSERT_NO_FATAL_FAILURE(EnterGymAs("veteran"));
    world->Run(0.5);
    OpenRefill();
    std::vector<std::string> errors;
    // Rising stamina alone would not reveal a callback that stumbles over the closed popup, so
    // logged errors are collected too and must still be an empty list at the end.
    Log::Subscribe(LogCategory::Error, {this, [&](const LogEntry& entry) { errors.push_back(entry.ToString()); }});
    const std::int32_t tired = Tired()->Stamina();
    // Holds the answer back, so that the popup is hidden while the request is still under way.
    Pull(R"({"path": "UseItems", "delay": 1000})");
    ClickWithin("RefillStaminaPopup", "drink");
    PopupSystem::Instance().HidePopup(Popups::RefillStaminaPopup);
    EXPECT_TRUE(StepUntil([&] { return Tired()->Stamina() > tired; }, 20));
    // Gives errors that follow the new stamina value time to be logged before the list is
    // compared.
    world->Run(0.5);
    EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(AdvertisingTest, ALinkWaitsUntilThePlayerHasSeenTheReward) {
    const auto isAt = [](VekScreen_Type screen) { return ScreensManager::Instance().CurrentScreenTypeIs(screen); };
    Play();
    WaitForAds();
    // No callback is passed here. With autoShowReward the game presents the reward itself, in
    // AdPopup.
    Ads().ShowVideoAd(VideoAd::GetCash_MainScreen, {}, {.autoShowReward = true});
    ASSERT_TRUE(StepUntil([&] { return IsShown("AdvertisementWindow"); }, 20));
    Application::Get().OnLink("hollowgrip://inbox");
    ASSERT_TRUE(StepUntil([&] { return IsShown("stay"); })) << "the player may still leave the video for the link";
    Click("stay");
    WatchToItsEnd(*this);
    ASSERT_TRUE(StepUntil([&] { return IsShown("AdPopup"); }, 20));
    // A link that did not wait would have changed the screen within this second. It is kept while
    // the reward is shown and followed once Escape has closed the popup.
    world->Run(1);
    EXPECT_TRUE(IsShown("AdPopup") && isAt(Screens::Main));
    Press(Key::Escape);
    EXPECT_TRUE(StepUntil([&] { return isAt(Screens::Social_Inbox); }));

    // This link closes a video that is over, but not the popup that shows the reward.
    Press(Key::Escape);
    WaitForAds();
    OpenRefill();
    ClickWithin("RefillStaminaPopup", "watch");
    ASSERT_TRUE(StepUntil([&] { return IsShown("AdvertisementWindow"); }, 20));
    // WatchToItsEnd would not do here, as it also closes the window, which must still be open when
    // the link arrives. So the server's clock and the game's time are moved separately until the
    // countdown is gone.
    Advance(15);
    world->Run(13);
    ASSERT_TRUE(StepUntil([&] { return !IsShown("countdown"); }, 20));
    Application::Get().OnLink("hollowgrip://inbox");
    ASSERT_TRUE(StepUntil([&] { return !IsShown("AdvertisementWindow"); }));
    world->Run(1);
    EXPECT_TRUE(IsShown("RefillStaminaPopup") && isAt(Screens::Main));
    Photograph("ads-link");
    Press(Key::Escape);
    EXPECT_TRUE(StepUntil([&] { return isAt(Screens::Social_Inbox); }));
}

// Watching videos increases the gym's income.
TEST_F(AdvertisingTest, VideosImproveAPerkUntilItEnds) {
    PlayAsVeteran();
    WaitForAds();
    // The perks belong to an A/B test. Waiting for it first makes a missing test group fail here
    // instead of as a missing button further down.
    ASSERT_TRUE(StepUntil([] { return CohortsABTestingController::IsAdPerkTestActive(); }, 20));
    Click("videos");
    world->Run(0.5);
    // This button only opens AdPerksPopup; the button of the same name in that popup starts the
    // video.
    ClickWithin("perks", "watch");
    ASSERT_TRUE(StepUntil([&] { return IsShown("AdPerksPopup"); }, 20));
    ASSERT_TRUE(StepUntil([&] { return Reads("0 / 3 videos"); }, 20));
    EXPECT_TRUE(Reads("Perks last 7 days from your first video, then they are gone for good."));
    world->Run(0.4);
    Photograph("ads-perks");
    ClickWithin("AdPerksPopup", "watch");
    WatchToItsEnd(*this);
    EXPECT_TRUE(StepUntil([&] { return Reads("1 / 3 videos"); }, 20));
    // 7 * 86400 = 604800 seconds are the seven days that the popup promises, counted from the
    // video just watched. Both the open popup and its entry in the list behind it have to
    // disappear without a click.
    Advance(7 * 86400);
    EXPECT_TRUE(StepUntil([&] { return !IsShown("AdPerksPopup") && !IsShown("perks"); }, 20)) << "the perk has expired";
}

// The server enforces the daily limit, whatever the client believes.
TEST_F(AdvertisingTest, AllowsOneGiftPerDay) {
    PlayAsVeteran();
    WaitForAds();
    const std::int32_t before = Owned(CurrencyType::Credits);
    Click("videos");
    world->Run(0.5);
    Photograph("ads-rewards");
    ClickWithin("gift", "watch");
    world->Run(0.4);
    Photograph("ads-gift");
    // The gift's "watch" button has led to a page that describes the gift; the video starts from
    // the button there.
    Click("adButton");
    WatchToItsEnd(*this);
    ASSERT_TRUE(StepUntil([&] { return IsShown("AdPopup"); }, 20));
    world->Run(0.5);
    Photograph("ads-thanks");
    EXPECT_EQ(Owned(CurrencyType::Credits), before + 3);
    EXPECT_FALSE(Ads().IsVideoAdsAvailable(VideoAd::DailyGift));
    // Reads the line on the hub's button for videos. The button isn't found while another screen
    // is open, and the result is then empty, so this can be polled while the hub is still opening.
    const auto invitation = [] {
        const SceneObject* const button = Driver::Find("videos");
        return button ? button->FindDeepChild("time")->GetComponent<ui::Label>()->Text() : std::string();
    };
    // Today's gift is taken, so the button names the other rewards. It must return to "Daily
    // bonus" by the end of the test, when a new day has begun.
    EXPECT_EQ(invitation(), "Cash and credits");

    ScreensManager::Instance().Open(Screens::Shop_Bank);
    world->Run(0.5);
    Photograph("ads-gift-taken");
    const SceneObject* const gift = Driver::Find("gift");
    ASSERT_TRUE(gift);
    EXPECT_EQ(gift->FindDeepChild("note")->GetComponent<ui::Label>()->Text(), "Left today: 0 / 1");
    // The pointer is kept over the change of day on purpose: this very button must become active
    // again in the open shop, without the screen being opened anew.
    const SceneObject* const watch = gift->FindDeepChild("watch");
    EXPECT_FALSE(watch->ActiveSelf());
    // 86400 seconds are a full day, so the next day is reached from whatever time it is now.
    Advance(86400);
    EXPECT_TRUE(StepUntil([&] { return watch->ActiveSelf(); }, 20)) << "the shop updates by itself, too";
    ScreensManager::Instance().OpenMainScreen();
    EXPECT_TRUE(StepUntil([&] { return invitation() == "Daily bonus"; }, 20)) << "the button updates by itself";
}

// The connection is lost before the game can claim the reward.
TEST_F(AdvertisingTest, ALostRewardWaitsInTheInbox) {
    PlayAsVeteran();
    WaitForAds();
    Click("videos");
    world->Run(0.5);
    ClickWithin("gift", "watch");
    world->Run(0.4);
    Click("adButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("AdvertisementWindow"); }, 20));
    // The text starts with a comma because it continues the JSON object that Advance begins. It
    // makes the server close the connection when the game reports the finished video.
    Advance(15, R"(, "path": "RegisterAdImpression", "close": true)");
    answersLate = true; // the game repeats the request for a minute
    world->Run(13);
    ASSERT_TRUE(StepUntil([&] { return !IsShown("countdown"); }, 20));
    Press(Key::Escape);
    world->Run(0.5);
    answersLate = false;
    // Restarts the game while its claim is still unanswered, so the reward has to come from what
    // the server knows.
    Play();
    EXPECT_TRUE(StepUntil([] { return RedDotRule::Find(NotificationTypes::Inbox)(); }, 10)) << "the hub shows it";
    ScreensManager::Instance().Open(Screens::Social_Inbox);
    EXPECT_TRUE(StepUntil([&] { return Reads("Your reward for watching"); }, 20));
    Photograph("ads-late-reward");
}

// The partner is silent at the end, and the player closes the game before it answers.
TEST_F(AdvertisingTest, APartnerHearsOfTheRewardAfterARestart) {
    const auto isInInbox = [&](const char* letter) {
        ScreensManager::Instance().Open(Screens::Social_Inbox);
        return StepUntil([&] { return Reads(letter); }, 20);
    };
    // Waits until the game promises the reward for later, then restarts it, as if the player had
    // closed it at that point.
    const auto close = [&] {
        ASSERT_TRUE(StepUntil([&] { return Reads("Your reward is on its way"); }, 30));
        world->Run(0.3);
        Photograph("ads-reward-later");
        // An empty object replaces the fault that the test has set, so that the partner can be
        // heard again after the restart.
        Pull("{}");
        Play();
    };
    PlayAsVeteran();
    WaitForAds();
    Pull(R"({"path": "Surveys/Finish", "close": true})");
    answersLate = true;
    AnswerSurvey();
    close();
    EXPECT_TRUE(isInInbox("Your reward for answering"));

    Press(Key::Escape);
    WaitForAds();
    Ads().ShowVideoAd(VideoAd::GetCash_MainScreen, {}, {.autoShowReward = true});
    ASSERT_TRUE(StepUntil([&] { return IsShown("AdvertisementWindow"); }, 20));
    // Here the partner does answer, but with a page instead of JSON. The game must treat that like
    // silence and promise the reward for later, not count it as a refusal.
    Pull(R"({"path": "Advertisements/End", "body": "<html>Bad gateway</html>"})");
    world->Run(13);
    ASSERT_TRUE(StepUntil([&] { return !IsShown("countdown"); }, 20));
    Press(Key::Escape);
    close();
    EXPECT_TRUE(isInInbox("Your reward for watching"));
}

// The server fails to deliver the reward, and fails again at the first retry.
TEST_F(AdvertisingTest, AFailedRewardNeedsNoSecondVideo) {
    Play();
    WaitForAds();
    int failures = 0;
    bool hasNew = false;
    // Each call ends in one of three ways: a video opens, hasNew is set, or failures goes up. The
    // test tells from this whether the service wanted a new video or used the one already watched.
    const auto ask = [&] {
        Service::Get<IRecruitableFighterService>().WatchAdForNewRecruits(
            {this, [&](const IRecruitableFighterService::Candidates&) { hasNew = true; }},
            {this, [&](std::int16_t) { ++failures; }});
    };
    ask();
    ASSERT_TRUE(StepUntil([&] { return IsShown("AdvertisementWindow"); }, 20));
    // With "times" at 2 the request fails right after the video and again at the next call of ask.
    // The third request succeeds, so failures reads 1, then 2, and then hasNew is set, all for one
    // video.
    Advance(15, R"(, "path": "ForceRefreshRecruits", "times": 2, "code": 32625)");
    world->Run(13);
    ASSERT_TRUE(StepUntil([&] { return !IsShown("countdown"); }, 20));
    Press(Key::Escape);
    // Each attempt has to end before the next one, or two requests would share the failures that
    // the server has been told to produce.
    ASSERT_TRUE(StepUntil([&] { return failures == 1; }, 20));
    ask();
    ASSERT_TRUE(StepUntil([&] { return failures == 2; }, 20));
    ask();
    EXPECT_TRUE(StepUntil([&] { return hasNew; }, 5));
    ask();
    EXPECT_TRUE(StepUntil([&] { return IsShown("AdvertisementWindow"); }, 40)) << "only one free retry";
}

TEST_F(AdvertisingTest, AVideoPaysOnceWhenTheResponseIsLost) {
    PlayAsVeteran();
    WaitForAds();
    Click("videos");
    world->Run(0.5);
    ClickWithin("perks", "watch");
    ASSERT_TRUE(StepUntil([&] { return Reads("0 / 3 videos"); }, 20));
    world->Run(0.4);
    ClickWithin("AdPerksPopup", "watch");
    ASSERT_TRUE(StepUntil([&] { return IsShown("AdvertisementWindow"); }, 20));
    // The empty body stands for the lost response: the server carries the request out, but the
    // game can't read the result.
    Advance(15, R"(, "path": "WatchPerkAd", "body": "")");
    answersLate = true; // the game repeats the request for a minute
    world->Run(13);
    ASSERT_TRUE(StepUntil([&] { return !IsShown("countdown"); }, 20));
    Press(Key::Escape);
    // The limit is longer than elsewhere because the game first spends a minute repeating its
    // request before it gives up and opens a message.
    ASSERT_TRUE(StepUntil([&] { return PopupSystem::Instance().CurrentOpenPopup(); }, 90));
    // The fault must be lifted before the message is closed, since the game loads its data again
    // after that and needs proper answers.
    Pull("{}");
    Press(Key::Escape);
    // The game must load its data again to know that the server gave the reward.
    world->Run(1);
    // DoneFullLoading could still speak of the first start if it were asked at once; the second
    // before it lets the new loading begin.
    ASSERT_TRUE(StepUntil(
        [] { return LoadingManager::Instance().DoneFullLoading() && Ads().IsVideoAdsAvailable(VideoAd::AdPerk); }));
    Ads().ShowVideoAd(VideoAd::AdPerk, {}, {});
    EXPECT_TRUE(StepUntil([&] { return IsShown("AdvertisementWindow"); }, 20)) << "the next reward needs a new video";
}

// Returning to the hub several times shows a rewarded video that the player didn't request.
TEST_F(AdvertisingTest, AnAutomaticVideoPaysAReward) {
    Files::Write(server.Folder() / "settings.json",
                 R"({"tutorialDone": true, "cohorts": ["ab_rewarded_interstitial_test_B"]})");
    Play();
    WaitForAds();
    ASSERT_TRUE(StepUntil([] { return CohortsABTestingController::IsRewardedInterstitialTestActive(); }, 20));
    // One return to the hub: to the roster and back with the back key. The second at the end gives
    // a video time to open by itself.
    const auto comeBack = [&] {
        ScreensManager::Instance().Open(Screens::Roster_Index);
        world->Run(0.5);
        Press(Key::Escape);
        world->Run(1);
    };
    comeBack();
    // Without a video that is ready, the next check would pass merely because there is nothing to
    // show.
    ASSERT_TRUE(StepUntil([&] { return Ads().IsInterstitialAdReady(InterstitialAd::Interstitial); }, 40));
    EXPECT_FALSE(IsShown("AdvertisementWindow")) << "not in the first minute";
    // 61 seconds take the player just past the first minute, so the same return to the hub that
    // showed nothing before must now open a video.
    Advance(61);
    comeBack();
    WatchToItsEnd(*this);
    EXPECT_TRUE(StepUntil([&] { return IsShown("GenericRewardPopup"); }, 20));
    Photograph("ads-by-itself");
}

// With these settings, every second video is replaced by an offer to remove all advertisements.
TEST_F(AdvertisingTest, BuyersOfTheRemovalNeedNoVideos) {
    server.StartAnew(
        R"({"tutorialDone": true, "values": {"Configs": {"ad_clicks_before_removal_popup": {"Value": "2"}}}})");
    Play();
    WaitForAds();
    ASSERT_TRUE(StepUntil([] { return IAPController::Get().IsStoreReady(); }));
    // Starts one rewarded video or what replaces it. With the setting at 2, the first call shows a
    // video, the second the offer, the third a video and the fourth the offer again. After the
    // purchase the fifth gives the reward at once.
    const auto watch = [&] {
        ASSERT_TRUE(StepUntil([] { return Ads().IsVideoAdsAvailable(VideoAd::GetCash_MainScreen); }, 40));
        Ads().ShowVideoAd(VideoAd::GetCash_MainScreen, {}, {.autoShowReward = true});
    };
    // Expects a reward with no video window left, and closes it. Before the purchase the reward
    // comes in AdPopup; afterwards GenericRewardPopup is expected.
    const auto beThanked = [&](const char* popup = "AdPopup") {
        ASSERT_TRUE(StepUntil([&] { return IsShown(popup); }, 20));
        EXPECT_FALSE(IsShown("AdvertisementWindow"));
        world->Run(0.4);
        Press(Key::Escape);
        world->Run(0.4);
    };
    watch();
    WatchToItsEnd(*this);
    beThanked();

    // Closing the offer still gives the reward.
    watch();
    ASSERT_TRUE(StepUntil([&] { return IsShown("AdRemovalPopup"); }, 20));
    // The back key must not close the offer at this point. The player can leave it through the
    // cross, which the test clicks after closeButton has appeared.
    Press(Key::Escape);
    world->Run(0.4);
    EXPECT_TRUE(IsShown("AdRemovalPopup"));
    Photograph("ads-removal");
    ASSERT_TRUE(StepUntil([&] { return IsShown("closeButton"); }, 20));
    ClickWithin("AdRemovalPopup", "cross");
    beThanked();

    watch();
    WatchToItsEnd(*this);
    beThanked();
    watch();
    ASSERT_TRUE(StepUntil([&] { return IsShown("AdRemovalPopup"); }, 20));
    world->Run(0.4);
    ClickWithin("AdRemovalPopup", "buy");
    ASSERT_TRUE(StepUntil([&] { return IsShown("PaymentWindow"); }, 20));
    Photograph("ads-removal-payment");
    ClickWithin("PaymentWindow", "buy");
    ASSERT_TRUE(StepUntil([] { return IAPController::IsRemovedAdsPackageUnlocked(); }, 20));
    ASSERT_TRUE(StepUntil([&] { return !IsShown("AdRemovalPopup"); }, 20));
    Photograph("ads-removal-bought");
    beThanked("GenericRewardPopup");
    // The purchase may have queued more than one popup, and any that stayed open would be mistaken
    // for the reward of the next call.
    while (PopupSystem::Instance().IsShowingPopup())
        Press(Key::Escape);
    watch();
    beThanked("GenericRewardPopup");

    OpenRefill();
    // For a buyer the refill popup keeps the same button, but it no longer carries the icon and
    // reads "Free".
    const SceneObject& button = *Driver::Find("watch");
    EXPECT_EQ(button.Find("label")->GetComponent<ui::Label>()->Text(), "Free");
    EXPECT_FALSE(button.Find("icon")->ActiveSelf());
    Photograph("ads-removal-free");
}

TEST_F(AdvertisingTest, ADeviceWithoutAdvertisementsIsPromisedNoGift) {
    server.StartAnew(
        R"({"tutorialDone": true, "values": {"DeviceFeature": {"Advertisements": {"Enabled": "false"}}}})");
    Play();
    ScreensManager::Instance().Open(Screens::Shop_Bank);
    world->Run(0.5);
    // Shows that the shop really has opened; otherwise a missing gift would prove nothing.
    EXPECT_TRUE(IsShown("cashItems"));
    EXPECT_FALSE(IsShown("gift"));
}

// The game doesn't wait for an unreachable partner.
TEST_F(AdvertisingTest, TheGameWorksWithoutItsPartners) {
    Pull(R"({"path": "Advertisements", "silent": true})");
    PlayAsVeteran();
    world->Run(5);
    EXPECT_FALSE(Ads().IsVideoAdsAvailable(stamina));
    bool answered = false;
    // The callback sets answered only if it reports an unwatched video. The check follows without
    // a step of the game in between, so the refusal has to come within the call itself.
    Ads().ShowVideoAd(stamina, {this, [&](bool watched) { answered = !watched; }}, {.autoShowReward = true});
    EXPECT_TRUE(answered);
    // Players who have removed advertisements need no partner.
    const std::vector<Record<UserUnlocksDTO>> bought{
        std::make_shared<UserUnlocksDTO>(UserUnlocksDTO{static_cast<std::int32_t>(Unlocks::RemoveAds), true, 0})};
    // Changes only what the game knows about the player; no purchase takes place and the server
    // isn't told.
    UserController::UserUnlocks().UpdateUnlocks(bought, false);
    bool isRewarded = false;
    EXPECT_TRUE(Ads().IsVideoAdsAvailable(VideoAd::CollectStashBoost));
    // The partner is still silent, yet the reward must be reported before this call returns, as no
    // video is needed.
    Ads().ShowVideoAd(VideoAd::CollectStashBoost, {this, [&](bool watched) { isRewarded = watched; }},
                      {.autoShowReward = true});
    EXPECT_TRUE(isRewarded);
    OpenRefill();
    EXPECT_FALSE(PopupSystem::Instance().IsBlockingPopupActive());
    // All popups have to go before the hub and its button for videos can be used.
    while (PopupSystem::Instance().IsShowingPopup())
        Press(Key::Escape);
    ASSERT_TRUE(StepUntil([&] { return IsShown("videos"); }, 20)) << "surveys use another partner";
    Click("videos");
    EXPECT_TRUE(IsShown("survey"));
}

TEST_F(AdvertisingTest, ReportsASurveyThatIsNoLongerAvailable) {
    PlayAsVeteran();
    WaitForAds();
    Click("videos");
    ASSERT_TRUE(StepUntil([&] { return IsShown("survey"); }, 20));
    world->Run(0.3);
    ClickWithin("survey", "watch");
    world->Run(0.4);
    // The survey disappears after the player has opened its invitation. The preload makes the
    // service notice this, while the invitation still offers its "go" button.
    Pull(R"({"path": "Surveys/Open", "status": 404})");
    Ads().PreloadSurvey();
    ASSERT_TRUE(StepUntil([] { return !Ads().IsVideoAdsAvailable(VideoAd::GottaAskSurvey); }, 20));
    Click("go");
    EXPECT_TRUE(StepUntil([&] { return Reads("That isn't possible right now"); }, 5));
    // The message must not leave the invitation for the lost survey behind it.
    EXPECT_FALSE(IsShown("GottaAskSurveyPopup"));
}

// A survey with three questions pays a reward, and so does a visit to an advertiser.
TEST_F(AdvertisingTest, ASurveyAndAVisitPayRewards) {
    PlayAsVeteran();
    WaitForAds();
    const std::int32_t before = Owned(CurrencyType::Credits);
    AnswerSurvey();
    ASSERT_TRUE(StepUntil([&] { return Reads("Thanks for taking part"); }, 20));
    Press(Key::Enter);
    EXPECT_TRUE(StepUntil([&] { return Owned(CurrencyType::Credits) == before + 50; }, 20));
    ASSERT_TRUE(StepUntil([&] { return IsShown("GenericRewardPopup"); }, 20));
    while (PopupSystem::Instance().IsShowingPopup())
        Press(Key::Escape);

    Ads().ShowVideoAd(VideoAd::GetCash_MainScreen, {}, {.autoShowReward = true});
    ASSERT_TRUE(StepUntil([&] { return IsShown("AdvertisementWindow"); }, 20));
    world->Run(1);
    Click("stage");
    // The survey has paid 50 credits and the visit adds 2. The comparison is still with the amount
    // before both, hence 52.
    EXPECT_TRUE(StepUntil([&] { return Owned(CurrencyType::Credits) == before + 52; }, 20));
    // The visit has been paid by now, so leaving early gives up only the reward for the video. The
    // popup about the visit follows after the window has closed.
    ClickWithin("AdvertisementWindow", "cross");
    Click("leave");
    EXPECT_TRUE(StepUntil([&] { return IsShown("OfferwallRewardPopup"); }, 30));
    world->Run(0.5);
    Photograph("ads-commission");
}

}
}
