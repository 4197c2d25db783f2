/*
 * Disturbs the server, its responses and the files on the device, and checks that the player is
 * told about it and can go on. Tests describe a disturbance to the server as JSON through Pull, or
 * kill the server and start it again. They do so before the game sends the request concerned, then
 * wait for a notice, for the gym or for a changed page. An empty JSON object ends a disturbance
 * that has no limit of its own. Many tests start the game repeatedly, so what the server and the
 * device have stored carries over from one start to the next.
 */
#include "PlayedGame.h"

#include "base/core/CustomDate.h"
#include "base/ui/TextInput.h"
#include "client/campaign/Screens.h"
#include "client/fighters/RosterScreens.h"
#include "client/foundation/Service.h"
#include "client/gym/Gym.h"
#include "client/gym/Screens.h"
#include "client/language/IGlobalizationService.h"
#include "client/link/INetworkService.h"
#include "client/player/UserController.h"
#include "client/player/UserInfo.h"
#include "client/privatetournaments/Screens.h"
#include "client/recruiting/Screens.h"
#include "client/recruiting/views/RecruitableFighterInformationElement.h"
#include "client/settings/Screens.h"
#include "client/social/profiles/Screens.h"
#include "client/startup/CredentialStorage.h"
#include "client/training/Screens.h"
#include "client/training/TrainingController.h"
#include "client/training/TrainingSession.h"
#include "client/training/Trainings.h"
#include "shared/messages/Gym.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"
#include "support/TempFolder.h"
#include "texts/Popups.h"
#include "texts/Shop.h"

namespace tolvex {
namespace {

// Expected when the server gives no response at all. A server that responds with an error leads to
// a different text, "That didn't work".
constexpr const char* CannotReach = "We can't reach the game";

struct TroubleTest : PlayedGame {
    static bool IsTold() { return PopupSystem::Instance().ConnectionLostShown(); }
    // The back key must not close a permanent notice.
    void ExpectToStay(const std::string& text) {
        // Waits for the text first, as the notice may need a while to come up, but checks it right
        // after the key without waiting again. Both checks let the test go on if they fail.
        EXPECT_TRUE(StepUntil([&] { return Reads(text); })) << text;
        Press(Key::Escape);
        EXPECT_TRUE(Reads(text)) << text;
    }
    // The server carries out the next request of this kind, but the game can't read the response.
    void LoseResponseTo(const std::string& operation) {
        // For "BuyGym" this makes the path "GameRequest/BuyGym" with an empty body. Because of
        // "times": 1, the requests that follow get their normal responses, including those with
        // which the game recovers.
        Pull(R"({"path": "GameRequest/)" + operation + R"(", "times": 1, "body": ""})");
    }
    // Sends any request to the server.
    static void AskForGyms() {
        // The answer itself doesn't matter. The request makes the game talk to the server, which
        // is how it learns that the server is gone or has a notice for the player.
        Service::Get<INetworkService>().SendOperationRequest(Operations::GetGymsOp, {}, {}, {});
    }
};

// After every failure, the game retries until the player is in the gym.
TEST_F(TroubleTest, EveryLoadingStepMayFail) {
    // A step of the loading and the JSON member that makes it fail.
    struct Case {
        const char* step;
        const char* trouble;
    };
    // Some steps come up more than once, with different kinds of trouble: "Time", for example, is
    // first closed and later left without any response.
    for (const auto& [step, trouble] : {Case{"Time", R"("close": true)"},
                                        {"Storage", R"("close": true)"},
                                        {"GetClientData", R"("close": true)"},
                                        {"UserInfo", R"("close": true)"},
                                        {"UserCountableItems", R"("close": true)"},
                                        {"GetGyms", R"("close": true)"},
                                        {"GetUserGymInfo", R"("close": true)"},
                                        {"LoginBatch", R"("close": true)"},
                                        {"Time", R"("silent": true)"},
                                        {"GetUserGymInfo", R"("silent": true)"},
                                        {"LoginBatch", R"("sentPart": 0.5)"},
                                        {"UserInfo", R"("code": 32625)"},
                                        {"UserCountableItems", R"("code": 1)"},
                                        {"GetClientData", R"("sentPart": 0)"},
                                        {"GetGyms", R"("status": 404)"},
                                        {"UserInfo", R"("status": 301, "location": "https://elsewhere.example")"},
                                        {"Storage", R"("status": 500)"}}) {
        SCOPED_TRACE(std::string(step) + ": " + trouble);
        // The first case becomes {"path": "Time", "times": 1, "close": true}. It is sent before
        // the start because the step runs while the game loads, and it fails only once, so a retry
        // can succeed.
        Pull(R"({"path": ")" + std::string(step) + R"(", "times": 1, )" + trouble + "}");
        StartAgreed();
        EXPECT_TRUE(StepUntil([&] { return IsInGym(); }, 30));
    }
}

TEST_F(TroubleTest, ReportsAFailingStepAndKeepsRetrying) {
    // Without "times", the step fails at every attempt until the test ends the disturbance itself.
    Pull(R"({"path": "GetGyms", "code": 32625})");
    StartAgreed();
    EXPECT_TRUE(StepUntil([] { return IsTold(); }));
    ExpectToStay("That didn't work"); // the server did answer
    Photograph("trouble");
    // The server must work again before the click, since the click sends the next attempt at once.
    Pull("{}");
    Click("okayButton"); // retries immediately
    EXPECT_TRUE(StepUntil([&] { return IsInGym(); }, 30));
    EXPECT_FALSE(IsTold());
}

TEST_F(TroubleTest, WaitsForAnUnreachableServerAtTheLogin) {
    server.Kill();
    StartAgreed();
    // Each check also moves the world on by 0.1, so the time that the game spends on its attempts
    // passes in fewer checks.
    EXPECT_TRUE(StepUntil([&] {
        world->Step(0.1);
        return IsTold();
    }));
    // The game hasn't got past the login, so the notice appears while the splash is still there.
    EXPECT_TRUE(Splash::visible());
    server.Start();
    EXPECT_TRUE(StepUntil([&] { return IsInGym(); }, 40));
    EXPECT_FALSE(IsTold());
}

TEST_F(TroubleTest, ReportsALostServerAndContinuesOnItsReturn) {
    StartAgreed();
    // Once there is a user, the login has succeeded. The server is therefore lost in the middle of
    // loading, unlike in the test above, where it is missing from the beginning.
    ASSERT_TRUE(StepUntil([] { return UserController::User() != nullptr; }));
    server.Kill();
    ExpectToStay(CannotReach);
    server.Start();
    EXPECT_TRUE(StepUntil([&] { return IsInGym(); }, 40));
    EXPECT_FALSE(IsTold());

    server.Kill();
    // In the gym, the game has to send something before it can notice the loss.
    AskForGyms();
    ExpectToStay(CannotReach);
    Photograph("connection-lost");
    // Written while the server is down, so that it comes back with a different price, as an
    // updated server would.
    Files::Write(server.Folder() / "settings.json",
                 R"({"values": {"Configs": {"buy_focus_point_price": {"Value": "77"}}}})");
    // Counting begins after the first loading has finished, so only texts that arrive with the
    // reload are counted.
    int newTexts = 0;
    Service::Get<IGlobalizationService>().OnLocalizationUpdated += {this, [&] { ++newTexts; }};
    server.Start();
    EXPECT_TRUE(StepUntil([&] { return !IsTold(); }, 10));
    // This wait is needed between the other two. The player was in the gym before the loss, so
    // IsInGym() alone could be true before the reload has even begun.
    EXPECT_TRUE(StepUntil([&] { return !LoadingManager::Instance().DoneFullLoading(); }, 10));
    EXPECT_TRUE(StepUntil([&] { return IsInGym(); }, 30));
    EXPECT_EQ(ConfigHelper::GetInt(ConfigTypes::buy_focus_point_price), 77) << "the prices of an updated server";
    EXPECT_EQ(newTexts, 1);
}

// The server's operator puts back an older world while the game is open.
TEST_F(TroubleTest, FollowsABackupThatIsPutBack) {
    // A fatal failure inside a helper only ends the helper. The macro makes it end the test as
    // well, because the rest needs a player in the gym.
    ASSERT_NO_FATAL_FAILURE(EnterGymAs("veteran"));
    const TempFolder backup;
    // Makes the target match the source for these names. Each one is removed first, even if the
    // source doesn't have it; otherwise a write-ahead log of the newer world could stay next to
    // the older database.
    const auto copy = [](const std::filesystem::path& from, const std::filesystem::path& to) {
        for (const char* name : {"server.db", "server.db-wal", "server.db-shm", "backup"}) {
            std::filesystem::remove_all(to / name);
            if (std::filesystem::exists(from / name))
                std::filesystem::copy(from / name, to / name, std::filesystem::copy_options::recursive);
        }
    };
    // Taken before anything is bought. It is both the limit for noticing a purchase and the amount
    // that must come back with the backup.
    const std::int32_t cash = Owned(CurrencyType::Cash);
    // Tells by the falling cash whether the game has heard of the purchase. It works a second time
    // only because the backup restores both the cash and the state before the purchase.
    const auto buyGym = [&] {
        Service::Get<INetworkService>().SendOperationRequest(Operations::BuyGymOp, {.StorageGymTypeId = 8}, {}, {});
        return StepUntil([&] { return Owned(CurrencyType::Cash) < cash; }, 10);
    };
    copy(server.Folder(), backup.Path());
    ASSERT_TRUE(buyGym());
    // An item that the player gets for the first time.
    Pull(R"({"push": {"to": "veteran", "code": 252, "parameters": {"3": [{"1": 1011, "2": 5}]}}})");
    ASSERT_TRUE(StepUntil([] { return Owned(CurrencyType::StarCoins) == 5; }, 10));
    Advance(7200); // the backup's clock is behind
    // The files are exchanged while the server is stopped, so that it neither holds the old ones
    // open nor writes to the new ones.
    server.Kill();
    copy(backup.Path(), server.Folder());
    server.Start();
    ASSERT_TRUE(StepUntil([&] { return Owned(CurrencyType::Cash) == cash; }, 30));
    EXPECT_TRUE(StepUntil([] { return Owned(CurrencyType::StarCoins) == 0; }, 10)) << "the older world doesn't name it";
    // The restored world is behind the one that the game has already seen. This purchase shows
    // that its changes are accepted nevertheless.
    EXPECT_TRUE(buyGym()) << "the game hears of new changes";
}

TEST_F(TroubleTest, DamagedFilesOnTheDeviceAreReplaced) {
    StartAgreed();
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    // These are beginnings of file names, so one entry may damage several files.
    for (const char* name : {"storage.br", "storage.version", "lang_", "preferences.db"}) {
        SCOPED_TRACE(name);
        // The running game is taken down before its files are touched, so it can't write them
        // again from memory.
        display.reset();
        world.reset();
        int damaged = 0;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(server.Folder() / "client")) {
            const std::string file = entry.path().filename().string();
            // Files with fewer than two bytes are skipped, as cutting them in half would leave
            // nothing.
            if (!entry.is_regular_file() || !file.starts_with(name) || entry.file_size() < 2) continue;
            // A file of 1000 bytes keeps its first 500, as after an interrupted write.
            std::filesystem::resize_file(entry.path(), entry.file_size() / 2);
            // Half a version might still pass for a version, so such a file gets nothing but white
            // space.
            if (file.ends_with(".version")) Files::Write(entry.path(), " \n");
            ++damaged;
        }
        // If no file matches any more, the round would succeed without testing anything.
        EXPECT_GT(damaged, 0);
        StartAgreed();
        EXPECT_TRUE(StepUntil([&] { return IsInGym(); }, 30));
    }
}

TEST_F(TroubleTest, ReportsMaintenanceABanAndAnOldVersion) {
    Pull(R"({"maintenance": "12/31/2030 23:00:00", "maintenanceMessage": "Back soon"})");
    StartAgreed();
    EXPECT_TRUE(StepUntil([&] { return IsShown("MaintenanceTime"); }));
    Photograph("maintenance");
    EXPECT_FALSE(IsInGym());

    // A ban of 0 has no end and shows the text for a closed account. A date, as used below, shows
    // until when the ban lasts.
    Pull(R"({"ban": 0})");
    StartAgreed();
    ExpectToStay("Your account is closed");
    Photograph("ban");

    // Far enough ahead that the ban can't run out during the test: at 10:00, it would end at
    // 11:30.
    const DateTime until = DateTime::UtcNow() + TimeSpan::FromMinutes(90);
    Pull(R"({"ban": )" + std::to_string(CustomDate::ToCustomDate(until)) + "}");
    StartAgreed();
    ExpectToStay("until");
    Photograph("ban-until");
    Click("okayButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("write"); })) << "the player can ask support";
    Photograph("ban-help");
    // The ban ends while the help is still open, so closing the help must lead on into the game.
    Pull("{}");
    ClickWithin("HelpCenter", "cross");
    EXPECT_TRUE(StepUntil([&] { return IsInGym(); }, 30));

    Pull(R"({"version": "ForceUpdate"})");
    StartAgreed();
    ExpectToStay("version");
    Photograph("old-version");
    Click("okayButton");
    EXPECT_EQ(Application::Get().lastOpenedUrl, DeploymentSettings::Current().updateURL);
    // Without this, the comparison above would also succeed if neither address were set.
    EXPECT_FALSE(Application::Get().lastOpenedUrl.empty());
}

// Links wait, and whatever still covers or closes the server's notices, the next response shows them again.
TEST_F(TroubleTest, NothingReplacesTheServersNotices) {
    ASSERT_NO_FATAL_FAILURE(EnterGymAs("veteran"));
    BeginMaintenance(20);
    AskForGyms();
    ASSERT_TRUE(StepUntil([&] { return IsShown("MaintenanceTime"); }));
    // Changing the screen may cover or close the notice. It has to come back without another
    // request from the test.
    ScreensManager::Instance().OpenMainScreen();
    EXPECT_TRUE(StepUntil([&] { return IsShown("MaintenanceTime"); })) << "the hub has asked the server";
    // The link must not take the player away from the notice. It is kept, and followed to the
    // campaign as soon as the maintenance is over.
    Application::Get().OnLink("hollowgrip://career");
    world->Run(1);
    EXPECT_TRUE(IsShown("MaintenanceTime"));
    Pull("{}");
    EXPECT_TRUE(
        StepUntil([] { return ScreensManager::Instance().CurrentScreenTypeIs(Screens::Fight_Campaign_Index); }));

    for (const auto& [levers, text] : {std::pair(R"({"ban": 0})", "Your account is closed"),
                                       std::pair(R"({"version": "ForceUpdate"})", "version")}) {
        Pull(levers);
        world->Run(1); // the last responses about the previous state arrive
        // The second round shows that the notice returns each time it is closed, and isn't held
        // back because it was shown before.
        for (int notice = 0; notice < 2; ++notice) {
            PopupSystem::Instance().HideAll(); // like a scene that has loaded
            AskForGyms();
            EXPECT_TRUE(StepUntil([&] { return Reads(text); })) << text;
        }
    }
}

TEST_F(TroubleTest, OffersAnOptionalUpdateOnce) {
    Pull(R"({"version": "NotifyUpdate"})");
    StartAgreed();
    // Unlike a forced update, this one doesn't keep the player out, so gym and offer are expected
    // together.
    ASSERT_TRUE(StepUntil([&] { return IsInGym() && Reads("A new version is out"); }));
    Photograph("update");
    Click("cancelButton");
    // Another response from the same server must not bring back the offer that was just declined.
    AskForGyms();
    // The first round checks the session in which the offer was declined, the second one the
    // session after a new start. The start at the end of the second round only has to reach the
    // gym.
    for (int start = 0; start < 2; ++start) {
        world->Run(2);
        EXPECT_TRUE(IsInGym());
        EXPECT_FALSE(PopupSystem::Instance().IsShowingPopup());
        StartAgreed();
        ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    }
}

TEST_F(TroubleTest, AnExpiredLoginFallsBackToTheDevicesAccount) {
    // Opened before the game starts, so that the stored login can be prepared in the application's
    // data folder.
    OpenWorld();
    Preferences::Get().Open(Application::Get().dataFolder / "preferences.db");
    // Leaves the device as if the player had last signed in by email, with a token that the server
    // doesn't accept.
    CredentialsManager::SetActiveInfoKind(LoginInfoKind::Email);
    Preferences::Get().SetText("EmailSignInID", "rosa@example.com");
    CredentialStorage::Write("EmailSignInToken", "forgotten");
    StartAgreed();
    ASSERT_TRUE(StepUntil([&] { return Reads("We couldn't sign you in"); }));
    Photograph("signed-out");
    Click("okayButton");
    EXPECT_TRUE(StepUntil([&] { return IsInGym(); }, 30));
}

// The player may be in a fight, or wait for something that they have paid for.
TEST_F(TroubleTest, AReloadInTheBackgroundTriesAgainWithoutClosingThePage) {
    ASSERT_NO_FATAL_FAILURE(EnterGymAs("veteran"));
    ScreensManager::Instance().Open(Screens::Roster_Index);
    // A single request of the reload fails. The reload can only finish if the game tries again by
    // itself, as the test clicks nothing.
    Pull(R"({"path": "GameRequest/GetUserGymInfo", "times": 1, "code": 32625})");
    LoadingManager::Instance().ReloadGame();
    ASSERT_TRUE(StepUntil([] { return LoadingManager::Instance().DoneFullLoading(); }, 60));
    EXPECT_TRUE(ScreensManager::Instance().CurrentScreenTypeIs(Screens::Roster_Index));
}

// The game loads the player's data again after a lost response, and the open page shows them.
TEST_F(TroubleTest, APageShowsWhatThePlayerDidEvenIfTheResponseWasLost) {
    ASSERT_NO_FATAL_FAILURE(EnterGymAs("veteran"));
    ScreensManager& screens = ScreensManager::Instance();
    constexpr std::int16_t freeTrainer = 9;
    constexpr std::uint8_t largerGym = 8;
    // Returns 0 as long as there are no cards, so 0 means that the page hasn't loaded its recruits
    // yet.
    const auto firstRecruit = [&] {
        const auto cards = world->FindComponents<RecruitableFighterInformationElement>();
        return cards.empty() ? 0 : cards.front()->Fighter().Id;
    };
    // Shared by two steps of the recruits' case: opening the page stores the first recruit here,
    // and the check afterwards looks for a different one.
    std::int64_t recruit = 0;
    const auto canTrain = [](const FighterPointer& fighter) { // the best fighters need better equipment
        return fighter->Level() < 10 && !Trainings::Find(fighter->ID());
    };
    // One action whose response gets lost, with all that is needed to reach it and to recognize
    // its result on the page.
    struct Case {
        // Names the request whose response is lost, and the case in failure messages.
        const char* operation;
        // Brings the page to the point where the buttons can be clicked. A fatal check in it ends
        // only this step.
        std::function<void()> open;
        // Clicked in this order; the last click is the one that leads to the request.
        std::vector<std::string> buttons;
        // Must be false before the buttons are clicked and become true once the data have been
        // loaded again.
        std::function<bool()> isShown;
    };
    const std::vector<Case> cases{
        {"HireGymTrainer",
         [&] { screens.Open(Screens::Shop_Item_StaffInfo, Gym::Current()->AllTrainers().At(freeTrainer)); },
         {"hireButton", "confirmButton"},
         [&] { return !IsShown("hireButton"); }},
        {"BuyGym",
         [&] { screens.Open(Screens::Shop_Item_FacilityInfo, largerGym); },
         {"confirmButton"},
         [&] { return Reads(ScriptLocalization::Screens_Shop_Facilities::Switch); }},
        {"ForceRefreshRecruits",
         [&] {
             screens.Open(Screens::Recruit_Recruit);
             ASSERT_TRUE(StepUntil([&] { return firstRecruit() != 0; }));
             recruit = firstRecruit();
         },
         {"refreshButton", "credits"},
         [&] { return firstRecruit() != recruit; }},
        {"CreatePrivateTournament",
         [&] {
             screens.Open(Screens::PrivateTournament_PrivateTournamentCreateScreen);
             for (ui::TextInput* input : world->FindComponents<ui::TextInput>())
                 if (input->Object().Name() == "tournamentNameInput") input->SetValue("Friday cup");
         },
         {"createButton"},
         [&] { return screens.CurrentScreenTypeIs(Screens::privateTournament_privateTournamentLobbyScreen); }},
        {"ChatIgnore",
         [&] {
             constexpr std::int64_t rival = 20;
             PopupSystem::Instance().Show(Popups::ManagerProfile, rival);
             ASSERT_TRUE(StepUntil([&] { return IsShown("messageButton"); }));
         },
         {"messageButton", "blockButton"},
         [&] { return IsShown("unblockButton"); }},
        {"StartTraining",
         [&] {
             const auto fighters = Gym::Current()->OwnedFighters();
             const auto plan = std::make_shared<TrainingSession>();
             // The veteran needs at least one fighter below level 10 without a running training,
             // since the search result is used directly.
             plan->ChooseFighter((*std::ranges::find_if(fighters, canTrain))->ID());
             // The screen gets the same plan that is held here, so its proposals can be watched
             // through the pointer.
             screens.Open(Screens::Training_SimpleTrainingScreen, TrainingVisit{.session = plan});
             ASSERT_TRUE(StepUntil([&] { return plan->Validity() == TrainingSessionValidity::Valid; }));
         },
         {"start"},
         [&] { return Reads(ScriptLocalization::Screens_Popup::TrainAnotherConfirm); }},
    };
    for (const auto& [operation, open, buttons, isShown] : cases) {
        SCOPED_TRACE(operation);
        open();
        world->Run(0.5);
        // A condition that already holds now would prove nothing after the lost response.
        EXPECT_FALSE(isShown());
        // Set after the page has opened, so the loss hits the action and not something that the
        // page loads.
        LoseResponseTo(operation);
        for (const std::string& button : buttons)
            Click(button);
        ASSERT_TRUE(StepUntil([&] { return IsShown("okayButton"); }));
        Click("okayButton");
        EXPECT_TRUE(StepUntil(isShown, 20));
        // Popups left by this case would cover the page of the next one.
        PopupSystem::Instance().HideAll();
    }
}

// A newcomer can't leave this page without names, and other names would cost something.
TEST_F(TroubleTest, ANewcomerCanGoOnWithNamesWhoseResponseWasLost) {
    ASSERT_NO_FATAL_FAILURE(EnterGymAs("newcomer"));
    // Empties the names only in the game's own data, which puts the player in the position of
    // somebody who hasn't chosen any.
    UserController::User()->ManagerName = UserController::User()->GymName = "";
    ScreensManager::Instance().Open(Screens::Settings_ChooseManagerName);
    world->Run(0.5);
    Click("suggest");
    LoseResponseTo("UpdateUserInfo");
    Click("changeButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("okayButton"); }));
    Click("okayButton");
    // The server did save the names, so they arrive when the data are loaded again, although the
    // response to the change was lost.
    ASSERT_TRUE(StepUntil([] { return !UserController::User()->ManagerName.empty(); }));
    // The names are already stored at this point. The button must simply let the player go on with
    // them.
    Click("changeButton");
    EXPECT_TRUE(StepUntil([&] { return IsInGym(); }));
}

// The player opens another screen before the first one has loaded.
TEST_F(TroubleTest, ALateAnswerDoesNotChangeTheScreen) {
    using namespace Screens;
    // These complete the JSON below: the first ends it, so the response is only late; the second
    // adds an error code, giving {"path": "CampaignProgress", "times": 1, "delay": 1000, "code":
    // 32625}.
    for (const std::string end : {"}", R"(, "code": 32625})"}) {
        SCOPED_TRACE(end);
        StartAgreed();
        ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
        Pull(R"({"path": "CampaignProgress", "times": 1, "delay": 1000)" + end);
        ScreensManager::Instance().Open(Fight_Campaign_Index);
        // The roster opens on top of this screen. The pointer lets the test watch the campaign
        // while it is covered, and the back key returns to it later.
        const VekScreen* const campaign = ScreensManager::Instance().CurrentScreen();
        ScreensManager::Instance().Open(Roster_Index);
        // Makes sure that the response is still on its way, otherwise the test would not cover a
        // late one.
        ASSERT_TRUE(campaign->IsShowingLoading());
        // A late success ends the loading, while a late error may show a message first. The
        // message is closed before the checks, which are the same for both.
        ASSERT_TRUE(StepUntil([&] { return !campaign->IsShowingLoading() || IsShown("okayButton"); }));
        if (IsShown("okayButton")) Click("okayButton");
        EXPECT_FALSE(campaign->IsShowingLoading());
        EXPECT_TRUE(ScreensManager::Instance().CurrentScreenTypeIs(Roster_Index));
        Press(Key::Escape);
        ASSERT_TRUE(ScreensManager::Instance().CurrentScreenTypeIs(Fight_Campaign_Index));
        EXPECT_TRUE(StepUntil([&] { return IsShown("opponentFigure"); })) << "the late response is shown here";
    }
}

}
}
