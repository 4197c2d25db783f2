/*
 * Plays the chapters of a player's story from the first page to the reward, through the same
 * buttons a player would press. The fixture starts the game as "ann", reports deeds to the server
 * instead of playing them out, and then waits until the game shows their effect. One test walks
 * through the first chapter with its fight, a lost answer and the reward. The other hurries
 * through two chapters to reach a lesson that gives a trainer and a machine. The helpers build on
 * each other: Enter comes first, OpenChapter needs the gym on screen, and Celebrate expects a
 * claim that has just been pressed.
 */
#include "LedGame.h"

#include "client/gym/Gym.h"
#include "client/link/Ask.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserUnlocks.h"
#include "client/quests/FeaturesTutorialController.h"
#include "client/quests/ManagerJourneyController.h"
#include "client/startup/CredentialStorage.h"
#include "client/training/TrainingHooks.h"
#include "shared/messages/Gym.h"
#include "shared/messages/Operations.h"

namespace tolvex {
namespace {

// Somebody whose story begins.
struct ChapterTest : LedGame {
    // Written in the constructor, so the file is there before Enter starts the game.
    ChapterTest() { Files::Write(server.Folder() / "settings.json", R"({"tutorialDone": true})"); }

    // A failed ASSERT leaves just the function it stands in. The tests therefore wrap this and
    // similar helpers in ASSERT_NO_FATAL_FAILURE, or they would go on without a gym.
    void Enter() {
        OpenWorld();
        Preferences::Get().Open(Application::Get().dataFolder / "preferences.db");
        CredentialStorage::Write("DeviceId", "ann");
        StartAgreed();
        ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
        world->Run(1.5);
    }
    // Did("WinCampaignFight", 3) sends {"deed": {"to": "ann", "action": "WinCampaignFight",
    // "count": 3, "value": 0}}. The action is pasted in without escaping, so it must not contain
    // quotes.
    void Did(const std::string& action, int count = 1, int value = 0) {
        Pull(R"({"deed": {"to": "ann", "action": ")" + action + R"(", "count": )" + std::to_string(count) +
             R"(, "value": )" + std::to_string(value) + "}}");
    }
    // Gives 0 when there is no current chapter, which can't be mistaken for the chapters 1 and 2
    // the tests expect.
    static std::int32_t Chapter() {
        const UserQuestPointer chapter = ManagerJourneyController::CurrentChapter();
        return chapter ? chapter->StorageData()->ActionValue : 0;
    }
    static std::int64_t Credits() { return UserController::UserEconomy().Tokens().Count; }
    void OpenChapter() {
        Click("next");
        ASSERT_TRUE(StepUntil([&] { return IsShown("questsGrid"); }));
        world->Run(0.8);
    }
    // Reports the given deeds and then the chapter's fight, whose value is the number of the
    // current chapter: 1 in the first, 2 in the second. The wait dereferences the current chapter,
    // so there must be one.
    void FinishChapter(std::initializer_list<std::pair<std::string, int>> deeds) {
        for (const auto& [action, count] : deeds)
            Did(action, count);
        Did("DefeatCustomFighterX", 1, Chapter());
        ASSERT_TRUE(StepUntil([] { return ManagerJourneyController::CurrentChapter()->IsCompleted(); }));
        world->Run(1);
    }
    // Buys and places one sofa after the other. The id of a new sofa is taken as the highest among
    // the gym's items, so with 5, 9 and 12 it is 12. This relies on later purchases getting higher
    // ids.
    void PutUpSofas(int count) {
        constexpr std::int16_t sofa = 46;
        for (int i = 0; i < count; ++i) {
            // Starts at 0 for each sofa, since the wait below takes any other value as the end of
            // the purchase.
            std::int64_t bought = 0;
            Ask(Operations::BuyGymItemOp, {.StorageGymItemId = sofa}, {.settled = {this, [&] {
                                                                           for (const auto& [id, item] : Gym::Current()->Items())
                                                                               bought = std::max(bought, id);
                                                                       }}});
            ASSERT_TRUE(StepUntil([&] { return bought != 0; }));
            // Empty means no answer yet, which a plain bool couldn't tell from a refusal. The wait
            // ends with either answer, and the ASSERT after it demands a yes.
            std::optional<bool> stands;
            PutUpInGym(bought, {this, [&](bool isThere) { stands = isThere; }});
            ASSERT_TRUE(StepUntil([&] { return stands.has_value(); }));
            ASSERT_TRUE(*stands);
        }
    }
    // What it has earned, what it has opened, and the next one.
    void Celebrate(const std::string& picture) {
        ASSERT_TRUE(StepUntil([&] { return IsShown("contentDisplay"); }));
        world->Run(2);
        Photograph(picture + "-earned");
        Click("okayButton");
        // The number of unlocked things isn't fixed here: the loop ends when no further graphic
        // appears within 2. The pictures are numbered from 0, as in "chapter-1-opened-0".
        for (int opened = 0; StepUntil([&] { return IsShown("unlockGraphic"); }, 2); ++opened) {
            Photograph(picture + "-opened-" + std::to_string(opened));
            Click("next");
            // Lets some time pass after the click, so that the same graphic is less likely to be
            // counted as the next one.
            world->Run(0.3);
        }
        ASSERT_TRUE(StepUntil([&] { return IsShown("questsGrid"); }));
    }
};

TEST_F(ChapterTest, IsARoadWithAFightAndAChestAtItsEndAndThenTheNextBegins) {
    ASSERT_NO_FATAL_FAILURE(Enter());
    Photograph("chapter-arrow");
    ASSERT_NO_FATAL_FAILURE(OpenChapter());
    Photograph("chapter-1");
    EXPECT_EQ(Chapter(), 1);
    // Its button leads there, and the player comes back to his chapter.
    ASSERT_NO_FATAL_FAILURE(Click("goButton"));
    ASSERT_TRUE(StepUntil([&] { return IsAt(VekScreen_Type::Recruit_CustomizationScreen); }));
    ScreensManager::Instance().OpenMainScreen();
    ASSERT_TRUE(StepUntil([&] { return IsShown("questsGrid"); }));

    Press(Key::Escape);
    Did("DressFighter");
    // Nothing is clicked between the deed and this wait, so the description has to come up by
    // itself.
    ASSERT_TRUE(StepUntil([&] { return IsShown("questDescription"); }));
    world->Run(1.2);
    Photograph("chapter-progress");
    // Whoever tells the chapter looks in where something can be done for it.
    Click("campaign");
    ASSERT_TRUE(StepUntil([&] { return IsShown("questCounter"); }));
    world->Run(0.5);
    Photograph("chapter-banner");
    Did("WinCampaignFight", 3);
    ASSERT_TRUE(StepUntil([&] { return !IsShown("characterPortrait"); })) << "and is content";
    ScreensManager::Instance().OpenMainScreen();
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    // The last of the three tasks before the fight. The other test reports the same three through
    // FinishChapter.
    Did("TrainFightersLevel2");
    world->Run(1);

    // The fight.
    ASSERT_NO_FATAL_FAILURE(OpenChapter());
    ASSERT_TRUE(IsShown("fightButton"));
    Photograph("chapter-fight");
    ASSERT_NO_FATAL_FAILURE(Click("fightButton"));
    ASSERT_TRUE(StepUntil([&] { return IsShown("RosterFighterInformation"); }));
    // Names the first owned fighter as the winner before the fight begins, because the claim at
    // the end needs a won fight.
    Pull(R"({"fight": {"fighter": )" + std::to_string(Gym::Current()->OwnedFighterIDs().at(0)) + R"(, "wins": true}})");
    Click("RosterFighterInformation");
    ASSERT_TRUE(StepUntil([&] { return IsShown("timerAndReadyButtonParent") && IsShown("readyButton"); }));
    Photograph("chapter-opponent");
    Click("readyButton");
    ASSERT_TRUE(StepUntil([&] { return IsAt(VekScreen_Type::Fight_Arena_Versus); }));
    Click("fight");
    ASSERT_TRUE(StepUntil([&] { return IsShown("exitFight"); }));
    Click("exitFight");
    ASSERT_TRUE(StepUntil([&] { return IsAt(VekScreen_Type::Fight_Arena_Result); }));
    Click("readyButton");
    ASSERT_TRUE(StepUntil([&] { return IsAt(VekScreen_Type::Fight_Arena_Breakdown); }));
    Click("readyButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("claimButton"); })) << "his chapter waits in the hub";
    world->Run(1);
    Photograph("chapter-done");

    // The server pays, its answer is lost on the way, and the game asks again.
    const std::int64_t before = Credits();
    // The fault applies to one request, so the repeated one gets through.
    Pull(R"({"path": "CollectQuestReward", "times": 1, "sentPart": 0.3})");
    ASSERT_NO_FATAL_FAILURE(Click("claimButton"));
    ASSERT_NO_FATAL_FAILURE(Celebrate("chapter-1"));
    // A reward paid for both requests would show as 60 more instead of 30.
    EXPECT_EQ(Credits(), before + 30);
    EXPECT_EQ(Chapter(), 2);
    EXPECT_TRUE(UserController::UserUnlocks().IsUnlocked(Unlocks::GamePlan));
    Photograph("chapter-2");
}

TEST_F(ChapterTest, TheLessonAboutAFightersBodyGivesATrainerAndAMachine) {
    ASSERT_NO_FATAL_FAILURE(Enter());
    // He has seen neither of them yet.
    std::optional<bool> isGone;
    // Trainer 1 is dismissed first, so that finding him hired at the end shows that the lesson
    // gave him. The flag is set once the request is settled.
    Ask(Operations::RemoveGymTrainerOp, {.StorageTrainerId = 1}, {.settled = {this, [&] { isGone = true; }}});
    ASSERT_TRUE(StepUntil([&] { return isGone.has_value(); }));
    // Takes the reward and returns from the chapter page. An ASSERT in here leaves just the
    // lambda, so its callers check for fatal failures too. Both calls use the same picture names.
    const auto claim = [&] {
        ASSERT_NO_FATAL_FAILURE(OpenChapter());
        ASSERT_NO_FATAL_FAILURE(Click("claimButton"));
        ASSERT_NO_FATAL_FAILURE(Celebrate("chapter-lesson"));
        Press(Key::Escape);
        world->Run(0.5);
    };
    ASSERT_NO_FATAL_FAILURE(FinishChapter({{"DressFighter", 1}, {"WinCampaignFight", 3}, {"TrainFightersLevel2", 1}}));
    ASSERT_NO_FATAL_FAILURE(claim());
    // The sofas are really bought and placed, while the deeds of the next line are merely reported
    // to the server.
    ASSERT_NO_FATAL_FAILURE(PutUpSofas(2));
    ASSERT_NO_FATAL_FAILURE(FinishChapter({{"CollectGymIncomeXTimes", 2}, {"RecruitFighter", 1}, {"FightXCampaignFights", 8}}));
    ASSERT_NO_FATAL_FAILURE(claim());
    // Also stops after failed EXPECTs, which ASSERT_NO_FATAL_FAILURE lets pass.
    ASSERT_FALSE(HasFailure());
    // Read after both rewards have been claimed, so any difference at the end comes from the
    // lesson.
    const std::int64_t cash = UserController::UserEconomy().Gold().Count;
    ASSERT_TRUE(FeaturesTutorialController::ShouldShowFeatureTutorial(Unlocks::BaseSkills));
    ScreensManager::Instance().OpenMainScreen();
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    Photograph("lesson-begins");
    // The lesson is over when the controller says so for BaseSkills, the same feature whose lesson
    // had to be due above.
    Follow([] { return FeaturesTutorialController::IsTutorialFinished(Unlocks::BaseSkills); }, "the end of the lesson");
    Photograph("lesson-ends");
    EXPECT_EQ(UserController::UserEconomy().Gold().Count, cash) << "both are his for nothing";
    EXPECT_TRUE(Gym::Current()->HiredTrainers().Contains(1));
}

}
}
