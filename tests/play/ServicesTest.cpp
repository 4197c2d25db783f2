/*
 * Plays the game against the test server and checks the services around it: the help centre,
 * notifications, analytics, advertisement links and crash reports. Some helpers work on the
 * screen, and others read the files in the server's folder, where "client" is the player's device
 * and "reports" and "analytics" hold what was received. Pull changes how the server answers
 * certain requests, so it comes before the start or the click that it should affect. Entering
 * again within a test stands for a restart, which shows what the game remembers.
 */
#include "PlayedGame.h"

#include "base/core/Json.h"
#include "base/ui/ListView.h"
#include "base/ui/TextInput.h"
#include "client/fighters/RosterScreens.h"
#include "client/gym/Gym.h"
#include "client/partners/IAdvertisingService.h"
#include "client/partners/ICRMService.h"
#include "client/partners/IDeviceNotificationService.h"
#include "client/settings/NameKind.h"
#include "client/social/inbox/Screens.h"
#include "client/startup/LocalUserData.h"
#include "client/widgets/MainScreenMenuDrawer.h"
#include "shared/data/Storage.h"
#include "support/Desktop.h"

#include <csignal>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

namespace tolvex {
namespace {

struct ServicesTest : PlayedGame {
    void Enter() {
        StartAgreed();
        ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
        world->Run(0.5);
    }
    void OpenHelp() {
        // The drawer's button is pressed only if the drawer isn't open yet, so a test can open the
        // help several times.
        if (world->FindComponents<MainScreenMenuDrawer>().front()->CurrentDrawerState() !=
            DrawerState::BottomDrawerOpen)
            Click("drawerButton");
        world->Run(0.5);
        Click("help");
        ASSERT_TRUE(StepUntil([&] { return IsShown("issues"); }));
        world->Run(0.4);
    }
    // Presses the row with this text in the front popup.
    void PressRow(const std::string& text) {
        // Searches the front popup alone, so the same words on a page behind it can't be pressed.
        // The whole label must match, not just a part, and the first match ends the search.
        for (ui::ListRow* row :
             PopupSystem::Instance().CurrentShowingPopup()->Object().GetComponentsInChildren<ui::ListRow>())
            for (const ui::Label* label : row->Object().GetComponentsInChildren<ui::Label>())
                if (label->Text() == text) return row->Press();
        ADD_FAILURE() << "there is no row " << text;
    }
    void TypeInto(const std::string& field, const std::string& text) {
        for (auto* input : world->FindComponents<ui::TextInput>())
            if (input->Object().Name() == field) return input->SetValue(text);
        ADD_FAILURE() << "there is no field " << field;
    }
    // Whether the help in the menu has a red dot.
    bool HasDot() const {
        const auto* const drawer = world->FindComponents<MainScreenMenuDrawer>().front();
        const SceneObject* const button = drawer->Object().FindDeepChild("help");
        const SceneObject* const dot = button ? button->FindDeepChild("RedDot") : nullptr;
        // Asks for the dot's own state and not for its visibility, so the answer doesn't depend on
        // whether the drawer is open.
        return dot && dot->ActiveSelf();
    }
    // A missing file gives an empty string, as it does in the helpers below, so a test can read it
    // before the server has written anything.
    std::string ReportOnTheServer() const { return Files::Read(server.Folder() / "reports/ticket-1.log").value_or(""); }
    std::string CrashOnTheServer() const {
        // With an error code, a missing folder gives an empty range instead of an exception. No
        // reports yet then simply means an empty string.
        std::error_code ignored;
        for (const auto& entry : std::filesystem::directory_iterator(server.Folder() / "reports", ignored))
            if (entry.path().filename().string().starts_with("crash-")) return Files::Read(entry.path()).value_or("");
        return "";
    }
    // The data that a partner received, in its own format.
    std::string ToldTo(const std::string& partner) const {
        return Files::Read(server.Folder() / "analytics" / (partner + ".jsonl")).value_or("");
    }
    // The analytics files on the player's device.
    std::string Evening() const {
        std::string told;
        // The hyphen in the prefix matters: it leaves out "devtodev.sent", which holds a time and
        // no events. The folder must exist, so the game has to have run before.
        for (const auto& file : std::filesystem::directory_iterator(server.Folder() / "client/reports"))
            if (file.path().filename().string().starts_with("devtodev-")) told += Files::Read(file.path()).value_or("");
        return told;
    }
    // Starts the game as a separate program on the same device.
    pid_t StartProgram() const {
        const std::string program = InBuild("bin/hollowgrip");
        const std::string trust = (server.Folder() / "certificate.pem").string();
        const std::string data = (server.Folder() / "client").string();
        const pid_t game = fork();
        // The parent leaves here with the child's process ID. The lines below run in the child.
        if (game != 0) return game;
        // The kernel kills the game if the test dies first, so that no stray program stays behind.
        // The setting survives execl.
        prctl(PR_SET_PDEATHSIG, SIGKILL);
        execl(program.c_str(), program.c_str(), "--server", server.Url().c_str(), "--trust", trust.c_str(), "--data",
              data.c_str(), "--login", "unlucky", nullptr);
        // Reached only if execl fails. _exit skips the exit handlers and buffers copied from the
        // test, and 127 is the shell's usual code for a command that couldn't be run.
        _exit(127);
    }
};

TEST_F(ServicesTest, AQuestionIsAnswered) {
    Enter();
    EXPECT_FALSE(HasDot());
    OpenHelp();
    const auto* const issues =
        PopupSystem::Instance().CurrentShowingPopup()->Object().GetComponentInChildren<ui::ListView>();
    // The list counts one higher than the enum, so an issue with the value 0 would be chosen as 1.
    EXPECT_EQ(issues->Chosen(), static_cast<std::int64_t>(ZendeskIssueTags::GameIssue) + 1);
    Photograph("help-issues");
    PressRow("Something in the game doesn't work");
    ASSERT_TRUE(StepUntil([&] { return Reads("Stamina"); }));
    world->Run(0.4);
    PressRow("How fights are decided");
    Photograph("help-article");
    Click("writeToUs");
    world->Run(0.2);
    TypeInto("letterText", "The bell rang twice, and my fighter went home.\nIs he coming back?");
    Photograph("help-letter");
    Click("send");
    ASSERT_TRUE(StepUntil([&] { return Reads("An automatic answer comes"); }));
    world->Run(0.4);
    Click("okayButton");
    world->Run(0.4);
    Photograph("help-asked");
    // The server has the letter by now, because the game has just shown the message about the
    // automatic answer. The report can be read without another wait.
    const std::string report = ReportOnTheServer();
    EXPECT_NE(report.find("Platform:    Linux"), std::string::npos);
    EXPECT_NE(report.find("Enabling scope"), std::string::npos) << "the log is missing";
    EXPECT_EQ(report.find(LocalUserData::deviceID()), std::string::npos) << "this ID would allow a login";
    ClickWithin("HelpCenter", "cross");
    world->Run(0.4);
    // Sending the log mustn't leave a folder of copies on the device.
    EXPECT_FALSE(std::filesystem::exists(Application::Get().dataFolder / "ZendeskLogs"));

    // The request still belongs to the player after a change of name.
    bool isRenamed = false;
    Names::Send("Second Corner", "", {this, [&](bool succeeded) { isRenamed = succeeded; }});
    ASSERT_TRUE(StepUntil([&] { return isRenamed; }));
    // The answer comes some time after the letter, and ten minutes are enough for it to arrive.
    Advance(10 * 60);
    ASSERT_TRUE(StepUntil([&] { return HasDot(); }));
    Photograph("help-dot");
    Enter(); // after a restart
    // The dot must outlast the restart, because the answer hasn't been read yet. It goes out at
    // the end, after the request was opened.
    ASSERT_TRUE(StepUntil([&] { return HasDot(); }));
    OpenHelp();
    PressRow("Look at an earlier request");
    ASSERT_TRUE(StepUntil([&] { return Reads("thanks for telling us"); }));
    Photograph("help-answer");
    ClickWithin("HelpCenter", "cross");
    ASSERT_TRUE(StepUntil([&] { return !HasDot(); }));
}

// The game would otherwise close all pages at once, because they show old prices.
TEST_F(ServicesTest, APlayerCanFinishALetterAfterAnUpdateOfTheServer) {
    Enter();
    OpenHelp();
    PressRow("Something in the game doesn't work");
    ASSERT_TRUE(StepUntil([&] { return IsShown("write"); }));
    world->Run(0.4);
    Click("writeToUs");
    TypeInto("letterText", "The bell rang twice");
    // The update falls between writing and sending, when closing the page would lose the letter.
    UpdateServer();
    Click("send");
    ASSERT_TRUE(StepUntil([&] { return Reads("An automatic answer comes"); }));
    world->Run(0.4);
    Click("okayButton");
    ClickWithin("HelpCenter", "cross");
    // The splash screen must come first. The player is still in the gym from before the update, so
    // a wait for the gym alone could succeed before the game has reloaded.
    EXPECT_TRUE(StepUntil([] { return Splash::visible(); }));
    EXPECT_TRUE(StepUntil([&] { return IsInGym(); }));
}

// This also works if the game can't load and must be closed.
TEST_F(ServicesTest, APlayerWhoCannotLogInGetsAnAnswer) {
    const auto openHelp = [&] {
        // Requests with this path get no answer, so the loading never ends and the game offers the
        // "report" button. This has to be set before the start.
        Pull(R"({"path": "GameRequest", "silent": true})");
        StartAgreed();
        ASSERT_TRUE(StepUntil([&] { return IsShown("report"); }));
        world->Run(0.5);
        Click("report");
        ASSERT_TRUE(StepUntil([&] { return IsShown("issues"); }));
        PressRow("The game doesn't start");
        ASSERT_TRUE(StepUntil([&] { return IsShown("write"); }));
        world->Run(0.4);
    };
    openHelp();
    Click("writeToUs");
    TypeInto("letterText", "The lights go on, and that's all.");
    Click("send");
    ASSERT_TRUE(StepUntil([&] { return Reads("An automatic answer comes"); }));
    Advance(10 * 60);
    // Starts the game again, still unable to load, so the earlier request must be found without a
    // login.
    openHelp();
    Click("ticketsTab");
    ASSERT_TRUE(StepUntil([&] { return Reads("The lights go on"); }));
    Photograph("help-locked-out");
    EXPECT_TRUE(Reads("Automatic answer"));
}

// The stash fills up while the game is in the background.
TEST_F(ServicesTest, ANotificationOpensItsScreen) {
    // Must exist before the notices come, since it receives them in place of the player's desktop.
    Desktop desktop;
    Enter();
    auto& notices = Service::Get<IDeviceNotificationService>();
    // This call alone doesn't turn the notices on. The game asks first, and they count as enabled
    // after the player confirms.
    notices.SetNotificationsEnabled(true, {});
    ASSERT_TRUE(StepUntil([&] { return IsShown("confirmButton"); }));
    world->Run(0.4);
    Photograph("notices-question");
    Click("confirmButton");
    ASSERT_TRUE(StepUntil([&] { return notices.IsNotificationsEnabled(); }));

    // Leaves the gym, so that being there at the end proves that the click on the notice led to
    // it.
    ScreensManager::Instance().Open(Screens::Roster_Index);
    world->Run(0.5);
    Application::Get().SetFocused(false);
    // Five days, or 432,000 seconds, pass while the game is in the background.
    Advance(5 * 86400);
    // Gives the position of the first notice with these words, or the number of notices if there
    // is none. Of three notices with a match in the second, it returns 1, and without a match 3.
    const auto told = [&](const char* words) {
        const auto shown = desktop.Shown();
        const auto found =
            std::ranges::find_if(shown, [&](const std::string& each) { return each.find(words) != std::string::npos; });
        return found - shown.begin();
    };
    // A position below the number of notices means that one was found: 1 < 3 is a hit, 3 < 3 is
    // not.
    const auto isTold = [&] { return told("The stash is full") < std::ssize(desktop.Shown()); };
    ASSERT_TRUE(StepUntil(isTold));
    // Positions start at 0 and the desktop's numbers at 1, so the second notice is clicked as 2.
    desktop.Click(static_cast<dbus_uint32_t>(told("The stash is full")) + 1);
    EXPECT_TRUE(StepUntil([&] { return IsInGym(); }, 20));
}

TEST_F(ServicesTest, AnalyticsRecordTheWholeSession) {
    Enter();
    constexpr std::int16_t sparringMats = 1;
    bool isBought = false;
    Gym::BuyGymItem(sparringMats, {.settled = {this, [&] { isBought = true; }}});
    ASSERT_TRUE(StepUntil([&] { return isBought; }));
    ASSERT_TRUE(StepUntil([&] { return Evening().find("VirtualCurrencyPayment") != std::string::npos; }));
    const std::string secret = LocalUserData::deviceID();
    const std::string told = Evening();
    std::size_t at = 0;
    for (const char* moment :
         {"AnalyticsStarted", "start_game_loading", "loading_gyms", "loading_done", "BuyGymItem"}) {
        // Each search starts where the last moment was found, so the moments must come in this
        // order. If "loading_gyms" stood only before "start_game_loading", the search would find
        // nothing.
        at = told.find(moment, at);
        ASSERT_NE(at, std::string::npos) << moment << " is missing, or came too early:\n" << told;
    }
    EXPECT_EQ(told.find(secret), std::string::npos);

    // Unsent data is sent now, even if the device's clock was once ahead.
    const auto sent = server.Folder() / "client/reports/devtodev.sent";
    // Pretends that the last sending was in the year 2999. A game that waited for the clock to
    // pass this time would never send again.
    Files::Write(sent, "2999-01-01 10");
    Enter();
    ASSERT_TRUE(StepUntil([&] { return ToldTo("devtodev").find("VirtualCurrencyPayment") != std::string::npos; }));
    // The time in the future must be replaced, or the next sending would be held up by it as well.
    EXPECT_TRUE(StepUntil([&] { return !Files::Read(sent).value_or("").starts_with("2999"); }));
}

TEST_F(ServicesTest, AnAdvertisementsLinkIsFollowedOnce) {
    // Has to be there before the first start, when the game asks where the player came from.
    Files::Write(server.Folder() / "attribution.json", R"({"deep_link_value": "inbox"})");
    const auto isInInbox = [] { return ScreensManager::Instance().CurrentScreenTypeIs(Screens::Social_Inbox); };
    const auto isKnown = [] { return Preferences::Get().GetInt("AdvertisementKnown") > 0; };
    StartAgreed();
    ASSERT_TRUE(StepUntil(isKnown)); // but the game is closed before the link is followed
    // The link was known but not followed, so the second start must still lead to the inbox.
    StartAgreed();
    ASSERT_TRUE(StepUntil(isInInbox));
    Enter();
    // Allows two seconds for a mistaken second visit. Without them the check could pass before the
    // game had a chance to go there.
    world->Run(2);
    EXPECT_FALSE(isInInbox());
}

TEST_F(ServicesTest, TheGameDoesNotWaitForPartners) {
    // The partners accept requests but never answer, which is harder on the game than an error
    // because nothing tells it to stop waiting.
    Pull(R"({"path": "/Partners/", "silent": true})");
    // A steady clock measures the real time that passes, and the whole visit has to fit into a
    // minute of it.
    const auto began = std::chrono::steady_clock::now();
    Enter();
    OpenHelp();
    PressRow("A question about the game");
    ASSERT_TRUE(StepUntil([&] { return IsShown("write"); }));
    world->Run(0.4);
    ClickWithin("HelpCenter", "cross");
    world->Run(0.4);
    EXPECT_TRUE(IsInGym());
    EXPECT_LT(std::chrono::steady_clock::now() - began, std::chrono::minutes(1));
    // Now the connection is closed instead, so the request fails and the help has to say so.
    Pull(R"({"path": "/Partners/", "close": true})");
    answersLate = true; // the game repeats such requests
    OpenHelp();
    PressRow("A question about the game");
    ASSERT_TRUE(StepUntil([&] { return Reads("That didn't load"); }));
}

TEST_F(ServicesTest, NonsenseFromPartnersChangesNothing) {
    // The answers go from unreadable to merely wrong: nothing at all, a network's login page, JSON
    // that breaks off, a list, an empty object, a title of 500,000 characters, and known fields
    // with values of the wrong type.
    for (const std::string& nonsense :
         {std::string(), std::string("<html><body>Sign in to this network</body></html>"), std::string(R"({"Token": )"),
          std::string("[]"), std::string("{}"), "{\"Title\": \"" + std::string(500'000, 'x') + "\"}",
          std::string(R"({"Token": 7, "Tickets": "none", "Articles": {}, "Questions": [3], "Products": true,
                         "Advertisement": {"Number": "1", "Page": "../Kit/Popup", "Seconds": 99999999},
                         "deep_link_value": {}, "Messages": [4, {"Title": []}]})")}) {
        // Names the answer in each failure message, cut to 60 characters because one of them is
        // half a megabyte long.
        SCOPED_TRACE(nonsense.substr(0, 60));
        // Building the rule with Json escapes the quotes inside the answer, which would otherwise
        // break the rule itself.
        Pull(Json(Json::Object{{"path", "/Partners/"}, {"body", nonsense}}).Dump());
        Enter();
        world->Run(5);
        EXPECT_FALSE(PopupSystem::Instance().IsShowingPopup());
        EXPECT_FALSE(Service::Get<IAdvertisingService>().IsVideoAdsAvailable(VideoAd::GetCash_MainScreen));
        EXPECT_FALSE(Service::Get<IAdvertisingService>().IsVideoAdsAvailable(VideoAd::GottaAskSurvey));
        OpenHelp();
        PressRow("A question about the game");
        ASSERT_TRUE(StepUntil([&] { return Reads("That didn't load"); }));
        Click("writeToUs");
        TypeInto("letterText", "Who rings the bell?");
        Click("send");
        // A button to confirm without the words about an automatic answer means that the game
        // reported the failure and didn't claim success.
        ASSERT_TRUE(StepUntil([&] { return IsShown("okayButton"); }));
        EXPECT_FALSE(Reads("An automatic answer comes"));
    }
    // The letter is still there when the partner is back.
    Photograph("help-closed");
    // An empty rule replaces the last one, so the partners answer normally again.
    Pull("{}");
    Click("okayButton");
    world->Run(0.4);
    ClickWithin("HelpCenter", "cross");
    world->Run(0.4);
    OpenHelp();
    PressRow("A question about the game");
    ASSERT_TRUE(StepUntil([&] { return IsShown("write"); }));
    world->Run(0.4);
    Click("writeToUs");
    world->Run(0.2);
    // Nothing is typed this time. The letter can be sent only if the text from the failed attempt
    // was kept.
    Click("send");
    EXPECT_TRUE(StepUntil([&] { return Reads("An automatic answer comes"); }));
}

TEST_F(ServicesTest, ACrashIsReportedAtTheNextStart) {
    // The crash needs its own process, because the signal would end the test along with the game.
    const pid_t game = StartProgram();
    const auto patience = std::chrono::steady_clock::now() + std::chrono::minutes(2);
    // The first analytics data show that the program is up and running. It steps itself, so the
    // test just sleeps, for two minutes at most.
    while (ToldTo("devtodev").empty() && std::chrono::steady_clock::now() < patience)
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
    kill(game, SIGSEGV);
    // Waits until the program is gone, so that its crash report is complete before the test looks
    // for it.
    waitpid(game, nullptr, 0);
    // The program has a folder for this server, unlike the game of the test.
    const std::filesystem::path folder = std::filesystem::directory_iterator(server.Folder() / "client/visits")->path();
    ASSERT_TRUE(std::filesystem::exists(folder / "reports/crash.txt"));
    // Puts the crash where the test's own game looks for it at its start. On Linux, renaming a
    // folder onto an existing one works only if that one is empty.
    std::filesystem::rename(folder / "reports", server.Folder() / "client/reports");
    EXPECT_EQ(CrashOnTheServer(), "");

    Enter();
    ASSERT_TRUE(StepUntil([&] { return !CrashOnTheServer().empty(); }));
    const std::string report = CrashOnTheServer();
    // 11 is the number of SIGSEGV on Linux, the signal sent above.
    EXPECT_TRUE(report.starts_with("Signal:      11\n")) << report.substr(0, 200);
    EXPECT_NE(report.find("Build: "), std::string::npos);
    // The stack must name libraries with offsets, so that the places in the code can be looked up
    // later.
    EXPECT_NE(report.find(".so+0x"), std::string::npos) << report;
    EXPECT_NE(report.find("All analytics services enabled"), std::string::npos);
    // Clears what the server received, so that a second report of the same crash would be noticed
    // after the next start.
    std::filesystem::remove_all(server.Folder() / "reports");
    Enter();
    world->Run(2);
    EXPECT_EQ(CrashOnTheServer(), "") << "already reported";
}

}
}
