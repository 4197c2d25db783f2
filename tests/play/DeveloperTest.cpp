/*
 * Tests the tools for developers and administrators: the panel behind the version label, the panel
 * at the start, a shortcut, skipped days, scripted test runs and forced lessons. StartAs logs in
 * with a chosen account and turns the start panel off, OpenPanel then reaches the other panel
 * through the settings, and Test runs one of its scripts by name. Many steps reload the game, so
 * the tests wait for the gym to disappear before they wait for it to return. They also check the
 * other side: an ordinary player sees none of these tools, and the server refuses him as well.
 */
#include "PlayedGame.h"

#include "base/core/Texts.h"
#include "base/ui/DropDownGrid.h"
#include "base/ui/TextInput.h"
#include "client/devtools/actions/TestActions.h"
#include "client/devtools/scenarios/TestLoops.h"
#include "client/foundation/Constant.h"
#include "client/foundation/DevTools.h"
#include "client/gym/Gym.h"
#include "client/hub/TutorialManager.h"
#include "client/link/Ask.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserInfo.h"
#include "client/quests/AchievementManager.h"
#include "client/quests/DayQuestsChain.h"
#include "client/quests/Screens.h"
#include "client/screens/ScreenHooks.h"
#include "client/settings/Screens.h"
#include "client/startup/AccountManager.h"
#include "client/startup/QuickStart.h"
#include "shared/messages/Account.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Quests.h"

#include <algorithm>

namespace tolvex {
namespace {

struct DeveloperTest : PlayedGame {
    // The login and the switch for the start panel are set before Start, since the game has to
    // find them when it starts. With the panel switched on, it would stop there and not reach the
    // gym by itself.
    void StartAs(const std::string& login) {
        OpenWorld();
        Preferences::Get().Open(Application::Get().dataFolder / "preferences.db");
        QuickStart::LogInAs(login);
        AccountManager::SetShowDevTools(false);
        Start();
        Constant::Build().isProduction = false;
        ASSERT_TRUE(StepUntil([&] { return IsInGym(); }, 60));
    }
    // The panel opens with a click on the version label of the settings. Its "aging" button shows
    // that it is there.
    void OpenPanel() {
        ScreensManager::Instance().Open(Screens::Settings_Settings);
        ASSERT_TRUE(StepUntil([&] { return IsShown("versionLabel"); }));
        world->Run(1);
        Click("versionLabel");
        ASSERT_TRUE(StepUntil([&] { return IsShown("aging"); }));
    }
    // Confirming the message reloads the game. The wait for the gym to disappear has to come
    // first, or the next one would end at once in the old gym.
    void LetADayPass(const std::string& button) {
        Click(button);
        ASSERT_TRUE(StepUntil([&] { return Reads("Aging successful"); }, 60));
        PopupSystem::Instance().CurrentOpenPopup()->OnOkayClicked();
        ASSERT_TRUE(StepUntil([&] { return !IsInGym(); }));
        ASSERT_TRUE(StepUntil([&] { return IsInGym(); }, 60));
    }
    // The name must be an entry of the list. It is selected directly, without opening the list on
    // screen.
    void Test(const std::string& name) {
        Driver::Find("testsDropdown")->GetComponent<ui::DropDownGrid>()->ExternalSelection(name);
        Click("runTests");
    }
    // The age of the player's account.
    static double Days() { return ServerDateTime::PassedFrom(UserController::User()->Created).TotalSeconds() / 86400; }
};

TEST_F(DeveloperTest, ADoubleTapHidesTheWidgets) {
    StartAgreed();
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));

    // Counts the cameras anew at each call, since the gesture changes which of them are active.
    const auto cameras = [&] {
        return std::ranges::count_if(world->FindComponents<ui::UICamera>(), &ui::UICamera::ActiveAndEnabled);
    };
    const auto usual = cameras();
    DevTools::CurrentSettings().hideUIGesture = true;
    Input& input = Process::Get<Input>();
    // The first double tap hides the widgets and the second brings them back. No step of the world
    // lies between the end of the touch and the check, so the change has to happen at once.
    for (const bool isHidden : {true, false}) {
        input.BeginTouch(1, {600, 400}, 2);
        world->Step(1.0 / 60);
        input.EndTouch(1);
        EXPECT_EQ(cameras() < usual, isHidden);
        world->Run(1);
    }
}

TEST_F(DeveloperTest, AnAdministratorCanSkipDays) {
    ASSERT_NO_FATAL_FAILURE(StartAs("admin"));
    EXPECT_FALSE(IsShown("offersInfo"));
    ASSERT_NO_FATAL_FAILURE(OpenPanel());
    Photograph("administration");
    Driver::Find("announcement")->GetComponent<ui::TextInput>()->SetValue("The league begins at eight.");
    ClickWithin("announce", "send");
    // The text alone wouldn't do, because it may still be read in the input field. The field has
    // to be gone too.
    EXPECT_TRUE(StepUntil([&] { return !IsShown("announcement") && Reads("The league begins at eight."); }));
    world->Run(0.5);
    Photograph("administration-announced");

    ASSERT_NO_FATAL_FAILURE(OpenPanel());
    Click("offers");
    EXPECT_TRUE(StepUntil([&] { return IsShown("offersInfo"); }));

    ASSERT_NO_FATAL_FAILURE(OpenPanel());
    ASSERT_NO_FATAL_FAILURE(LetADayPass("aging"));
    // One skipped day makes the age of this new account about 1.0, and the limit leaves a little
    // room.
    EXPECT_GT(Days(), 0.99);
    // This also works on the screen where new players wait for the next day.
    for (const char* deed : {R"("DressFighter")", R"("RecruitFighter", "count": 2)",
                             R"("WinCampaignFight", "count": 3)", R"("DefeatCustomFighterX", "value": 1)"})
        Pull(R"({"deed": {"to": "admin", "action": )" + std::string(deed) + "}}");
    constexpr std::int16_t chapter = 100;
    // The deeds above are the tasks of this quest. Its reward is requested once the game knows
    // that they are done.
    ASSERT_TRUE(StepUntil([&] { return AchievementManager::GetQuestData(chapter)->IsCompleted(); }));
    Ask(Operations::CollectQuestRewardOp, {.StorageQuestId = chapter});
    // The chain of daily quests has to exist before the screen that shows it is opened.
    ASSERT_TRUE(StepUntil([&] { return DayQuestsChain::HasValidQuestChain(); }));
    ScreensManager::Instance().Open(Screens::IntroEventScreen);
    ASSERT_TRUE(StepUntil([&] { return IsShown("testAger"); }));
    Photograph("administration-first-days");
    ASSERT_NO_FATAL_FAILURE(LetADayPass("testAger"));
    EXPECT_GT(Days(), 1.99);

    // After a month of skipped days, the game is still playable.
    for (int threeDays = 0; threeDays < 10; ++threeDays) {
        bool isAnswered = false;
        // Moves the creation date back by 3 * 86400 = 259200 seconds. The date is read again for
        // each request, and the answer is awaited, so that each step builds on the one before.
        Ask(Operations::AdminAccountOp, {.UserCreatedAt = UserController::User()->Created - 3 * 86400},
            {.answered = {this, [&](const AdminAccountResponse&) { isAnswered = true; }}});
        ASSERT_TRUE(StepUntil([&] { return isAnswered; }, 120));
    }
    LoadingManager::Instance().SplashReloadGame();
    ASSERT_TRUE(StepUntil([&] { return !IsInGym(); }));
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }, 60));
    // Ten times three days on top of the two skipped before make about 32, so the limit leaves a
    // day to spare.
    EXPECT_GT(Days(), 30.9);
}

// The server refuses the purchase at first, so the order stays open.
TEST_F(DeveloperTest, AnUndeliveredPurchaseIsSentAgain) {
    constexpr std::int32_t creditPack = 13;
    ASSERT_NO_FATAL_FAILURE(StartAs("admin"));
    ASSERT_TRUE(StepUntil([&] { return IAPController::Get().IsStoreReady(); }));
    const std::int32_t before = Owned(CurrencyType::Credits);
    world->Run(1);
    IAPController::Get().BuyProduct(IAPController::Get().GetIAPById(creditPack), PurchaseLocation::Undefined,
                                    ReferrerPurchasePlacement::Undefined);
    ASSERT_TRUE(StepUntil([&] { return IsShown("PaymentWindow"); }));
    world->Run(0.4);
    // The refusal is set up before the purchase is confirmed, so that the first receipt already
    // meets it.
    Pull(R"({"path": "Purchase", "code": )" +
         std::to_string(static_cast<int>(CustomErrorCode::PurchaseOperationReceiptValidationError)) + "}");
    ClickWithin("PaymentWindow", "buy");
    ASSERT_TRUE(StepUntil([&] { return IsShown("closeButton"); }));
    Click("closeButton");
    // The empty message takes the place of the refusal, so that the purchase gets through when it
    // is sent again.
    Pull("{}");
    EXPECT_EQ(Owned(CurrencyType::Credits), before);

    std::vector<IAPStoreStatus> heard;
    // Listens from here on, after the refused purchase, so the list holds just what the test run
    // below causes.
    IAPController::Get().OnStoreStatusChange += {this, [&](IAPStoreStatus status) { heard.push_back(status); }};
    ASSERT_NO_FATAL_FAILURE(OpenPanel());
    Test("Open purchases");
    ASSERT_TRUE(StepUntil([&] { return heard.size() == 2; }, 20));
    EXPECT_EQ(heard, (std::vector{IAPStoreStatus::Offline, IAPStoreStatus::Ready}));
    // The pack is worth 1210 credits. An order delivered twice would show as 2420 more.
    EXPECT_EQ(Owned(CurrencyType::Credits), before + 1210);
    EXPECT_TRUE(TAConfirmPendingPurchase::Pending().empty());
    EXPECT_TRUE(StepUntil([&] { return Reads("No Tests are running"); }));
    Photograph("administration-purchases");

    // The player can sign out and in again.
    ASSERT_TRUE(StepUntil([&] { return IsShown("closeButton"); }));
    Click("closeButton");
    world->Run(0.5);
    ASSERT_NO_FATAL_FAILURE(OpenPanel());
    Test("Signing in");
    // Read right after the click without a wait, so the first step of the script has to be named
    // at once.
    EXPECT_TRUE(Reads("TAAuthenticationLogout"));
    EXPECT_TRUE(StepUntil([&] { return Reads("No Tests are running"); }));
    bool isAnswered = false;
    // An answered request shows that the connection works again after signing in.
    Ask(Operations::TimeOp, {}, {.answered = {this, [&](const TimeResponse&) { isAnswered = true; }}});
    EXPECT_TRUE(StepUntil([&] { return isAnswered; }));
}

// Before the game connects: switches take effect immediately, and the selected account is used from then on.
TEST_F(DeveloperTest, TheStartPanelSelectsTheAccount) {
    OpenWorld();
    Preferences::Get().Open(Application::Get().dataFolder / "preferences.db");
    QuickStart::LogInAs("ann");
    // With this switch the start stops at the panel until "play" is clicked, which leaves time to
    // change the account.
    AccountManager::SetShowDevTools(true);
    Start();
    Constant::Build().isProduction = false;
    ASSERT_TRUE(StepUntil([&] { return IsShown("DevToolsUI"); }));
    world->Run(0.5);
    Click("eventSystemDebug");
    world->Run(0.3);
    EXPECT_TRUE(Reads("Selected: "));
    Photograph("developer-panel");
    auto* const id = Driver::Find("socialInput")->GetComponent<ui::TextInput>();
    // The field begins with the account that was logged in above, so the change to "veteran"
    // really replaces something.
    EXPECT_EQ(id->Value(), "ann");
    id->SetValue("veteran");
    Click("play");
    ASSERT_TRUE(StepUntil([&] { return IsShown("DeveloperInfoWidget"); }));
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }, 60));
    EXPECT_GT(Gym::Current()->OwnedFighters().size(), 5U) << "new players have fewer";
}

// Shortcuts also disconnect and reconnect the game.
TEST_F(DeveloperTest, AShortcutReportsWhetherTheServersAnswer) {
    ASSERT_NO_FATAL_FAILURE(StartAs("ann"));
    // Presses D while Control and Shift are held. Both are released afterwards, or they would
    // still count as held for later keys.
    const auto press = [&] {
        for (const Key held : {Key::Control, Key::Shift})
            Process::Get<Input>().Press(held);
        Press(Key::D);
        for (const Key held : {Key::Control, Key::Shift})
            Process::Get<Input>().Release(held);
    };
    press();
    ASSERT_TRUE(StepUntil([&] { return Reads("GameServer: "); }, 20));
    for (const char* server : {"LoginServer", "Storage", "GameServer"})
        EXPECT_TRUE(Reads(server + std::string(": Fine after "))) << server;
    Photograph("administration-diagnostics");
    // The old report is closed first, so that the next wait can't be ended by its text.
    PopupSystem::Instance().CurrentOpenPopup()->OnOkayClicked();

    // The error is set for the time request alone. The game server then reports it while the login
    // server is still fine, so each line stands for its own server.
    Pull(R"({"path": "Time", "code": 7})");
    press();
    ASSERT_TRUE(StepUntil([&] { return Reads("GameServer: Error 7"); }, 20));
    EXPECT_TRUE(Reads("LoginServer: Fine"));
}

TEST_F(DeveloperTest, PlayersSeeNoDeveloperTools) {
    ASSERT_NO_FATAL_FAILURE(StartAs("ann"));
    EXPECT_FALSE(IsShown("offersInfo"));
    // Called directly, since this player has no button for it. Even so, no popup may appear.
    ShowAdminPanel();
    world->Run(1);
    EXPECT_FALSE(PopupSystem::Instance().IsShowingPopup());
    // 0 means no refusal yet. The request goes to the server without any panel, which shows that
    // the rule holds there too and not just on screen.
    std::int16_t refused = 0;
    Ask(Operations::AdminAccountOp, {.UserCreatedAt = UserController::User()->Created - 86400},
        {.failed = {this, [&](std::int16_t code) { refused = code; }}});
    ASSERT_TRUE(StepUntil([&] { return refused != 0; }));
    EXPECT_EQ(refused, static_cast<std::int16_t>(CustomErrorCode::AdminAccount));
    // A request that was accepted would have made the account a day old.
    EXPECT_LT(Days(), 0.1);
}

TEST_F(DeveloperTest, TheTutorialStartsWithTheSelectedLesson) {
    ASSERT_NO_FATAL_FAILURE(StartAs("ann"));
    ASSERT_TRUE(TutorialManager::HasTutorialPassed());
    constexpr std::uint8_t inOwnGym = 4;
    // The step is forced first and the game reloaded after it, because the lesson is chosen when
    // the game starts.
    TutorialManager::Force(inOwnGym);
    LoadingManager::Instance().SplashReloadGame();
    // Compares with the text from the game's own tables, so a new wording doesn't break the test.
    ASSERT_TRUE(StepUntil([&] { return Reads(Texts::Get("Tutorial/V2Steps/message_4")); }, 60));
    EXPECT_EQ(TutorialManager::LocalTutorialStep(), inOwnGym);
    // The tap below takes the first lit object, so there has to be at least one.
    ASSERT_TRUE(StepUntil([] { return !Driver::Lit().empty(); }));
    Driver::Tap(*Driver::Lit().front());
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    EXPECT_TRUE(TutorialManager::HasTutorialPassed()) << "the forced lessons are over";
}

TEST_F(DeveloperTest, AScenarioPlaysTheFirstLessons) {
    // These settings lack the "tutorialDone" that the chapter tests write, so the first lessons
    // are still to be played.
    Files::Write(server.Folder() / "settings.json", "{}");
    StartAgreed();
    Constant::Build().isProduction = false;
    TestLoops::Play(2);
    // The scenario plays by itself and the test merely waits, with a generous limit. If it fails,
    // the results collected so far are printed.
    ASSERT_TRUE(StepUntil([&] { return TestLabManager::Get().isComplete; }, 180)) << TestLabManager::Get().results;
    EXPECT_TRUE(TutorialManager::HasTutorialPassed());
    EXPECT_TRUE(TestLabManager::Get().results.find("Completed") != std::string::npos);
}

}
}
