/*
 * Plays the start of the game as a new player and checks that highlighted buttons alone lead
 * through the tutorial to the first chapter, also after a reload and after refused requests.
 * ReachGym goes from the start through SkipFilm and ChooseNames to the player's own gym. From
 * there the tests take the onboarding steps in the order of
 * OnboardingQuests::GetSortedOnBoardingSteps(), with IsAtStep telling where the player stands. A
 * failed ASSERT leaves only the method or lambda that holds it, so callers wrap such helpers in
 * ASSERT_NO_FATAL_FAILURE or look at HasFatalFailure() before they go on.
 */
#include "LedGame.h"

#include "base/ui/Button.h"
#include "base/ui/TextInput.h"
#include "client/appearance/Screens.h"
#include "client/fighters/RosterScreens.h"
#include "client/gym/Gym.h"
#include "client/hub/TutorialManager.h"
#include "client/hub/views/MainScreen.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/link/Ask.h"
#include "client/player/UserController.h"
#include "client/player/UserData.h"
#include "client/quests/AchievementManager.h"
#include "client/quests/OnboardingQuests.h"
#include "client/settings/Screens.h"
#include "client/startup/CredentialStorage.h"
#include "shared/messages/Items.h"
#include "shared/messages/Operations.h"

namespace tolvex {
namespace {

// A new player who presses only highlighted buttons.
struct FirstHourTest : LedGame {
    // Runs before the test body, so a test can still replace the settings before it starts the
    // game, as LeadsToASelfDesignedFirstFighter does.
    FirstHourTest() { Files::Write(server.Folder() / "settings.json", "{}"); }

    // A step lasts until its reward is collected: a quest that is done but not yet rewarded still
    // counts. A quest that isn't there gives false, the same as a rewarded one.
    static bool IsAtStep(std::int16_t id) {
        const UserQuestPointer quest = AchievementManager::GetQuestData(id);
        return quest && !quest->IsRewarded();
    }
    bool IsInHub() const { return IsInGym() && !IsShown("card"); }

    // The field is the name of the input's own object or of an object above it, so the search
    // climbs from each input through its parents. The first match takes the text and ends the
    // search.
    void Type(const std::string& field, const std::string& name) {
        for (ui::TextInput* input : world->FindComponents<ui::TextInput>())
            for (const SceneObject* object = &input->Object(); object; object = object->Parent())
                if (object->Name() == field) return input->SetValue(name);
        FAIL() << "there is no " << field;
    }
    // The tutorial continues only after both names were entered.
    void ChooseNames() {
        // The gym gets an acceptable name at once, so the missing highlight can only be due to the
        // single letter in the manager's name.
        Type("managerField", "x");
        Type("gymField", "Ironside");
        world->Run(0.5);
        EXPECT_TRUE(Lit().empty()) << "one letter is too short";
        Type("managerField", "Rosa Keller");
        Photograph("hour-names");
        Follow([&] { return IsInGym(); }, "the own gym, with a name");
        EXPECT_EQ(UserController::User()->ManagerName, "Rosa Keller");
    }

    void SkipFilm() {
        ASSERT_TRUE(StepUntil([&] { return IsShown("skipButton"); }, 120));
        Click("TutorialCinematic");
        world->Run(0.3);
        Click("skipButton");
    }
    void ReachGym() {
        StartAgreed();
        ASSERT_NO_FATAL_FAILURE(SkipFilm());
        Follow([&] { return IsAt(Screens::Settings_ChooseManagerName); }, "the question for the name");
        ChooseNames();
    }

    // Compares the player's money on the server, in the client's state and on the screen.
    void CompareMoney() {
        world->Run(1); // the last step may also pay a reward
        // -1 stands for no answer yet. It also stays if the answer lists no cash, and the wait for
        // told >= 0 then fails. A balance of 0 passes.
        std::int32_t told = -1;
        Ask(Operations::UserCountableItemsOp, {},
            {.answered = {this, [&](const UserCountableItemsResponse& response) {
                              for (const auto& item : response.CountableItems)
                                  if (item->BaseItemId == static_cast<int>(CurrencyType::Cash)) told = item->Count;
                          }}});
        ASSERT_TRUE(StepUntil([&] { return told >= 0; }));
        const auto cash = [] { return UserController::UserEconomy().Gold().Count; };
        // The client may learn of the reward later than the server, so it gets some time to catch
        // up. A failure here doesn't stop the method, and the number on the screen is still
        // compared.
        EXPECT_TRUE(StepUntil([&] { return cash() == told; }, 10)) << told << " on the server, in the game " << cash();
        ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Main); }));
        world->Run(2); // the numbers are animated
        EXPECT_TRUE(Reads(GlobalizationServiceFormatter::NumberToString(told))) << told;
    }
    // The game asks before it quits, but highlights neither answer. Nor does it highlight anything in a popup that the
    // lesson doesn't need.
    void ExpectThatNothingLeadsOut() {
        const auto expectNoLight = [&](const std::string& mainButton) {
            ASSERT_TRUE(StepUntil([&] { return IsShown(mainButton); }));
            world->Run(0.5);
            EXPECT_TRUE(Lit().empty()) << mainButton;
            Press(Key::Escape);
            EXPECT_TRUE(StepUntil([&] { return !IsShown(mainButton); }));
        };
        Press(Key::Escape);
        expectNoLight("confirmButton");
        EXPECT_FALSE(Application::Get().IsQuitting());
        Click("trophies");
        expectNoLight("topManagerButton");
    }
    // The city is open for a moment while a notice delays the reward of a step.
    void ExpectWayBackFromCity() {
        world->FindComponent<MainScreen>()->ToggleCityMapView();
        Follow([] { return !MainScreen::IsCityMapOpened(); }, "the gym");
    }
    // The message about it returns once, and then stays until the player taps the fighter. It blocks nothing.
    void ExpectThatFighterWaitsForTap() {
        const auto isAsked = [&] { return Reads("say hello"); };
        ASSERT_TRUE(StepUntil([&] { return Reads("put your fighter to work"); }));
        Click("confirmButton");
        ASSERT_TRUE(StepUntil(isAsked, 30));
        Photograph("hour-fighter-to-tap");
        // Closes the message. It has to stay away for the five seconds that follow and then come
        // back by itself, with no press in between.
        Click("confirmButton");
        world->Run(5);
        EXPECT_FALSE(isAsked());
        EXPECT_TRUE(StepUntil(isAsked, 30));
        world->Run(1);
        ASSERT_FALSE(Lit().empty()) << "the fighter can be tapped meanwhile";
        Click(*Lit().front());
        EXPECT_TRUE(StepUntil([&] { return IsShown("trainBtn") && !isAsked(); }, 2)) << "the panel needs the space";
    }
    // A first fighter wins nearly always; the test makes sure of it.
    void LetFighterWin() {
        // Without a gym or a fighter there is nobody to help, so the call does nothing. It can
        // therefore be made at each step, even at the one that recruits the first fighter.
        if (!Gym::Current() || Gym::Current()->OwnedFighters().empty()) return;
        const std::int64_t fighter = Gym::Current()->OwnedFighters().front()->ID();
        // For a fighter with the ID 42 this sends {"fight": {"fighter": 42, "wins": true}}.
        Pull(R"({"fight": {"fighter": )" + std::to_string(fighter) + R"(, "wins": true}})");
    }
};

TEST_F(FirstHourTest, HighlightsLeadFromTheFirstFightToTheFirstChapter) {
    StartAgreed();
    ASSERT_TRUE(StepUntil([&] { return IsShown("skipButton"); }, 120));
    world->Run(4);
    Photograph("hour-fight");
    Click("TutorialCinematic");
    world->Run(0.3);
    Click("skipButton");
    ASSERT_TRUE(
        StepUntil([&] { return world->GetTime().Scale() < 1 && TutorialManager::Instance().CurrentGymScene(); }));
    Photograph("hour-film");
    ASSERT_TRUE(StepUntil([&] { return !Lit().empty(); }));
    EXPECT_EQ(world->GetTime().Scale(), 1);
    Photograph("hour-busy-gym");
    Follow([&] { return IsAt(Screens::Settings_ChooseManagerName); }, "the question for the name");
    ChooseNames();
    Photograph("hour-empty-gym");

    if (HasFatalFailure()) return;
    for (const std::int16_t step : std::vector(OnboardingQuests::GetSortedOnBoardingSteps())) {
        const std::string name = "step " + std::to_string(step);
        Follow([&] { return IsAtStep(step) && IsInGym(); }, name);
        world->Run(1);
        Photograph("hour-" + std::to_string(step));
        // After a restart in the middle, the tutorial continues at the same step.
        StartAgreed();
        ASSERT_TRUE(StepUntil([&] { return IsInGym(); }, 120));
        EXPECT_TRUE(IsAtStep(step)) << name;
        if (step == OnboardingQuests::GetSortedOnBoardingSteps().front()) {
            ExpectThatNothingLeadsOut();
            ExpectWayBackFromCity();
        }
        constexpr std::int16_t firstTraining = 3;
        if (step == firstTraining) ExpectThatFighterWaitsForTap();
        LetFighterWin();
        if (step == OnboardingQuests::LastOnboardingStorageQuestID()) {
            Follow([&] { return Reads("Prestige!"); }, "the reward for the second victory");
            Photograph("hour-prestige");
        }
        Follow([&] { return IsShown("claimButton"); }, "the reward of " + name);
        if (HasFatalFailure()) return;
        // Both keys collect the reward; Escape doesn't ask whether the player leaves.
        Press(step == OnboardingQuests::LastOnboardingStorageQuestID() ? Key::Escape : Key::Enter);
        // The key press only asks for the reward; the step ends when the quest counts as rewarded.
        // CompareMoney has to come after that, or it could compare the sums from before the
        // reward.
        ASSERT_TRUE(StepUntil([&] { return !IsAtStep(step); })) << name;
        CompareMoney();
    }
    const std::string told = Files::Read(server.Folder() / "analytics/devtodev.jsonl").value_or("");
    EXPECT_NE(told.find(R"("Step":"recruit_first_fighter")"), std::string::npos) << "the step is reported";
    // The search for each step starts where the one before was found, so the calls must come in
    // this order. If one is missing, at becomes npos and the later ones fail too; the first
    // failure is the one to look at.
    std::size_t at = 0;
    for (const char* step : {"-1", "1", "2", "3", "4", "1000", "-2"}) {
        // For "1" this is "call":"Tutorial","step":1} and the closing brace keeps it from matching
        // the start of 1000.
        const std::string line = R"("call":"Tutorial","step":)" + std::string(step) + "}";
        at = told.find(line, at);
        EXPECT_NE(at, std::string::npos) << step << " is missing, or came too early";
    }
    Follow([&] { return IsShown("occasion") && IsShown("chapter"); }, "the celebration");
    Photograph("hour-end");
    Click("next");
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    Follow([&] { return IsShown("narrationLabel"); }, "the first chapter");
    ASSERT_NO_FATAL_FAILURE(Watch("hour-scene"));
    ASSERT_TRUE(StepUntil([&] { return IsShown("questsGrid"); }));
    Press(Key::Escape);
    world->Run(1);
    EXPECT_TRUE(Lit().empty()) << "the player can now go anywhere";
    EXPECT_FALSE(IsShown("videos")) << "advertisements wait for the end of the first chapter";
    for (const std::string tile : {"roster", "train", "campaign", "shop", "design", "fight", "cash"})
        for (const ui::Button* button : world->FindComponents<ui::Button>())
            if (button->Object().Name() == tile) EXPECT_TRUE(button->Interactable()) << tile;
    Photograph("hour-chapter");
    Click("roster");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Roster_Index); }));
    Press(Key::Escape);
    ASSERT_TRUE(StepUntil([&] { return Reads("picture quality"); })) << "the notice comes after the tutorial";
    Photograph("hour-quality");
    // Nothing is pressed here: the notice has to go away by itself.
    EXPECT_TRUE(StepUntil([&] { return !Reads("picture quality"); }));
}

// A reload stops the tutorial. The player continues from what they have seen, and finds the hub unlocked.
TEST_F(FirstHourTest, ReachesTheHubAfterAReloadDuringTheTutorial) {
    const auto isInBusyGym = [] { return TutorialManager::Instance().CurrentGymScene().has_value(); };
    const auto reload = [&] {
        LoadingManager::Instance().HandleConnectionLost();
        world->Run(0.6);     // the notice ignores a press that was meant for what it covers
        Click("okayButton"); // try again
        // The splash screen has to be seen before its end is awaited. Without the first wait, the
        // second could be over at once, before the reload had begun.
        ASSERT_TRUE(StepUntil([] { return Splash::visible(); }));
        ASSERT_TRUE(StepUntil([] { return !Splash::visible(); }));
    };
    // isInFight decides on which side of the reload the film is skipped: after it for the fight,
    // before it for the other moments.
    struct Moment {
        std::string name;
        bool isInFight;
        std::function<bool()> isNow;
    };
    for (const auto& [name, isInFight, isNow] :
         {Moment{"fight", true, [&] { return IsShown("skipButton"); }},
          Moment{"film", false, [&] { return isInBusyGym() && IsShown("skipButton"); }},
          Moment{"busy-gym", false, [&] { return isInBusyGym() && !Lit().empty(); }},
          Moment{"own-gym", false, [&] { return !isInBusyGym() && !Lit().empty(); }}}) {
        SCOPED_TRACE(name);
        OpenWorld();
        Preferences::Get().Open(Application::Get().dataFolder / "preferences.db");
        // Each moment is played under its own ID, such as "film", so a round doesn't go on with
        // the player who finished the tutorial in the round before. It has to be written before
        // the game starts.
        CredentialStorage::Write("DeviceId", name);
        StartAgreed();
        if (!isInFight) ASSERT_NO_FATAL_FAILURE(SkipFilm());
        Follow(isNow, "this moment");
        if (HasFatalFailure()) return;
        world->Run(1);
        ASSERT_NO_FATAL_FAILURE(reload());
        Photograph("hour-reloaded-" + name);
        if (isInFight) ASSERT_NO_FATAL_FAILURE(SkipFilm());
        Follow([&] { return IsAt(Screens::Settings_ChooseManagerName); }, "the question for the name");
        if (HasFatalFailure()) return;
        ChooseNames();
        if (HasFatalFailure()) return;
        EXPECT_FALSE(TutorialManager::Instance().IsTutorial());
    }
    world->Run(1);
    ASSERT_NO_FATAL_FAILURE(reload()); // while the guide speaks
    Photograph("hour-reloaded-hub");
    Follow([] { return !Gym::Current()->OwnedFighters().empty(); }, "the first fighter");
}

// Each request of the tutorial fails once. The player is told and can continue from the same step. After the last one,
// they also see the end.
TEST_F(FirstHourTest, ContinuesWhenTheServerRefuses) {
    ReachGym();
    if (HasFatalFailure()) return;
    // Counts the errors caused by Pull. It only grows, so the refusal of call number i is seen
    // when it exceeds i: the first makes it 1 > 0, the seventh 7 > 6.
    int refusals = 0;
    Log::Subscribe(LogCategory::Error, {this, [&](const LogEntry& entry) {
                                            if (entry.message.find("A lever was pulled") != std::string::npos)
                                                ++refusals;
                                        }});
    const auto& steps = OnboardingQuests::GetSortedOnBoardingSteps();
    // Each request belongs to the step at the same position, so a new onboarding step needs its
    // request here, at the right place.
    const std::vector<std::string> calls{"RecruitFighter", "CampaignFight", "HireGymTrainer",    "BuyGymItem",
                                         "PutGymItem",     "StartTraining", "CollectQuestReward"};
    ASSERT_EQ(steps.size(), calls.size());
    const std::string end = "CompleteOnboarding";
    // Fails the next such request once; the one after that goes through, so trying again is
    // enough. For BuyGymItem the path is GameRequest/BuyGymItem.
    const auto refuse = [&](const std::string& call) {
        Pull(R"({"path": "GameRequest/)" + call + R"(", "times": 1, "code": 32625})");
    };
    for (std::size_t i = 0; i < calls.size(); ++i) {
        Follow([&] { return IsAtStep(steps.at(i)); }, "the step before " + calls.at(i));
        LetFighterWin();
        refuse(calls.at(i));
        Follow([&] { return refusals > static_cast<int>(i); }, "the refusal of " + calls.at(i));
        // The end is requested after the last reward without a further step, so its refusal is set
        // up before that reward is collected. Later could be too late.
        if (i + 1 == calls.size()) refuse(end);
        Follow([&] { return !IsAtStep(steps.at(i)); }, "the end of " + calls.at(i));
        if (HasFatalFailure()) return;
    }
    // Seven calls and the end make eight refusals, and 8 > 7.
    Follow([&] { return refusals > static_cast<int>(calls.size()); }, "the refusal of " + end);
    // Now the same request gets an empty answer rather than a code, and the celebration has to
    // come all the same.
    Pull(R"({"path": "GameRequest/)" + end + R"(", "times": 1, "body": ""})");
    Follow([&] { return IsShown("occasion") && IsShown("chapter"); }, "the celebration");
}

// Some players must design their first fighter.
TEST_F(FirstHourTest, LeadsToASelfDesignedFirstFighter) {
    Files::Write(server.Folder() / "settings.json", R"({"cohorts": ["ab_new_recruiting_flow_test_A"]})");
    ReachGym();
    if (HasFatalFailure()) return;
    Follow([&] { return IsShown("CustomFighterPopup"); }, "the first sketch of the new fighter");
    world->Run(0.5);
    Photograph("hour-made-up");
    // The popup must stay open on Escape; the half second gives it time to close if it did react.
    Press(Key::Escape);
    world->Run(0.5);
    EXPECT_TRUE(IsShown("CustomFighterPopup"));
    Follow([&] { return IsAt(Screens::Recruit_CustomizationScreen); }, "the new fighter's looks");
}

}
}
