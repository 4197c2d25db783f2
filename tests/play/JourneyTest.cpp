/*
 * Plays the story chapter by chapter: finishing quests, fighting, claiming chests, following a
 * lesson, and reaching the end with its features unlocked. The fixture reports deeds through Pull
 * instead of playing them out, while ManagerJourneyController supplies the current chapter and its
 * quests. FinishChapter completes the quests, and Claim then takes the reward and leaves the next
 * chapter's page open, so the two are called in that order. The last test also tries the quest
 * buttons, one for each kind of action it selects from the quest table.
 */
#include "LedGame.h"

#include "client/appearance/Screens.h"
#include "client/events/Screens.h"
#include "client/fighters/RosterScreens.h"
#include "client/fights/FightScreens.h"
#include "client/foundation/Service.h"
#include "client/gym/Gym.h"
#include "client/hub/Places.h"
#include "client/link/Ask.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserUnlocks.h"
#include "client/quests/FeaturesTutorialController.h"
#include "client/quests/ManagerJourneyController.h"
#include "client/quests/NavigationQuestsGuideHelper.h"
#include "client/quests/QuestHooks.h"
#include "client/screens/IDialogueService.h"
#include "client/training/Screens.h"
#include "client/training/TrainingController.h"
#include "shared/data/Storage.h"
#include "shared/messages/Gym.h"
#include "shared/messages/Operations.h"
#include "shared/tables/QuestGSI.h"

#include <algorithm>
#include <array>
#include <set>

namespace tolvex {
namespace {

// A player at the start of the story.
struct JourneyTest : LedGame {
    // Written in the constructor, so that the file is there before Enter brings the player into
    // the gym.
    JourneyTest() { Files::Write(server.Folder() / "settings.json", R"({"tutorialDone": true})"); }

    void Enter() {
        ASSERT_NO_FATAL_FAILURE(EnterGymAs("ann"));
        world->Run(1.5);
    }
    // Reports a deed as if the player had done it. Did("RecruitFighter", 2), for example, sends
    // the action RecruitFighter with count 2 and value 0 for ann. The action must be spelled as
    // the name of a QuestAction.
    void Did(const std::string& action, int count = 1, int value = 0) {
        Pull(R"({"deed": {"to": "ann", "action": ")" + action + R"(", "count": )" + std::to_string(count) +
             R"(, "value": )" + std::to_string(value) + "}}");
    }
    // The chapter's number is the ActionValue of its quest row. 0 means that no chapter is left,
    // as after the last claim.
    static std::int32_t Chapter() {
        const UserQuestPointer chapter = ManagerJourneyController::CurrentChapter();
        return chapter ? chapter->StorageData()->ActionValue : 0;
    }
    // Needs a current chapter that has a quest with this action, because the search result is used
    // unchecked. With several such quests the first one counts.
    static std::int32_t ProgressOf(QuestAction action) {
        const auto quests = ManagerJourneyController::QuestsOf(*ManagerJourneyController::CurrentChapter());
        return (*std::ranges::find(quests, action, &UserQuest::ActionCode))->Progress;
    }
    // Starts from the hub, where the next button is shown. The extra time lets the page settle
    // before anything on it is clicked or photographed.
    void OpenChapter() {
        Click("next");
        ASSERT_TRUE(StepUntil([&] { return IsShown("questsGrid"); }));
        world->Run(0.8);
    }
    // The task at the beginning of the chapter's road.
    std::string FirstStop() const {
        // Labels may be found in any order, so the leftmost one named "task" is chosen by its x
        // position. Without such a label the text is empty.
        const ui::Label* first = nullptr;
        for (const ui::Label* label : world->FindComponents<ui::Label>())
            if (label->Object().Name() == "task" &&
                (!first || label->Object().Position().x < first->Object().Position().x))
                first = label;
        return first ? first->Text() : "";
    }
    // Completes all open quests of the chapter.
    void FinishChapter() {
        const UserQuestPointer chapter = ManagerJourneyController::CurrentChapter();
        // Each open quest gets its full ActionCount in a single deed, along with its own
        // ActionValue, so a quest for three wins is reported once with count 3. Quests that are
        // already done are skipped.
        for (const UserQuestPointer& quest : ManagerJourneyController::QuestsOf(*chapter))
            if (quest->IsInProgress())
                Did(Enumeration::Name(quest->ActionCode()), quest->ActionCount(), quest->StorageData()->ActionValue);
        // A completed chapter stays the current one until its reward is claimed, so it can still
        // be asked for here.
        ASSERT_TRUE(StepUntil([] { return ManagerJourneyController::CurrentChapter()->IsCompleted(); }))
            << "chapter " << Chapter();
        world->Run(1);
    }
    // Claims the reward, closes the news, and watches the next chapter's start.
    void Claim(const std::string& picture = {}) {
        // Must be read before the claim, which moves the story on: after the last chapter
        // Chapter() returns 0 and would no longer match the total.
        const bool isLast = Chapter() == ManagerJourneyController::GetTotalNumberOfChapters();
        ASSERT_NO_FATAL_FAILURE(Click("claimButton"));
        ASSERT_TRUE(StepUntil([&] { return IsShown("rewardsDisplay"); }));
        if (!picture.empty()) world->Run(2);
        if (!picture.empty()) Photograph(picture + "-earned");
        Click("next");
        world->Run(0.3);
        // The number of unlock windows varies, so the loop ends when no further one appears in
        // time. The limit of ten keeps a window that will not close from holding the test forever.
        for (int opened = 0; StepUntil([&] { return IsShown("unlockGraphic"); }, 1) && opened < 10; ++opened) {
            if (!picture.empty()) Photograph(picture + "-opened-" + std::to_string(opened));
            Click(IsShown("okay") ? "okay" : "next"); // a better gym may be announced in between
            world->Run(0.3);
        }
        // After the last chapter there is no next scene to watch and no quest page to wait for.
        if (isLast) return;
        // An empty name is passed on as it is instead of turning into "-scene". With "chapter-1"
        // the scene is called "chapter-1-scene", next to "chapter-1-earned" and
        // "chapter-1-opened-0".
        ASSERT_NO_FATAL_FAILURE(Watch(picture.empty() ? picture : picture + "-scene"));
        ASSERT_TRUE(StepUntil([&] { return IsShown("questsGrid"); }));
        world->Run(0.5);
    }
};

TEST_F(JourneyTest, AChapterEndsWithAFightAndAChestBeforeTheNextBegins) {
    ASSERT_NO_FATAL_FAILURE(Enter());
    Photograph("chapter-arrow");
    Click("next");
    ASSERT_NO_FATAL_FAILURE(Watch("chapter-1-scene"));
    ASSERT_TRUE(StepUntil([&] { return IsShown("questsGrid"); }));
    world->Run(0.8);
    Photograph("chapter-1");
    EXPECT_EQ(Chapter(), 1);
    // Kept for a comparison after some quests are done, when the road must still begin with the
    // same stop.
    const std::string firstStop = FirstStop();
    // The quest's button opens the right screen, and the player returns to the chapter.
    ASSERT_NO_FATAL_FAILURE(Click("goButton"));
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Recruit_CustomizationScreen); }));
    ScreensManager::Instance().OpenMainScreen();
    ASSERT_TRUE(StepUntil([&] { return IsShown("questsGrid"); }));

    Press(Key::Escape);
    // A player who goes on to another screen at once, as to the training after a lost fight, is not called back.
    ReturnToJourney();
    // The two screens are opened without a step in between, so the pending return to the chapter
    // gets no time in the hub. It must then be dropped and not carried out over the roster.
    ScreensManager::Instance().OpenMainScreen();
    ScreensManager::Instance().Open(Screens::Roster_Index);
    world->Run(0.5);
    EXPECT_FALSE(IsShown("questsGrid"));
    ScreensManager::Instance().OpenMainScreen();
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));

    Did("DressFighter");
    ASSERT_TRUE(StepUntil([&] { return IsShown("questDescription"); }));
    world->Run(1.2);
    Photograph("chapter-progress");
    // Progress messages that a popup covers or delays must not appear after it closes.
    PopupSystem::Instance().ShowMessagePopup("Ready?");
    Did("WinCampaignFight");
    // Waits until the progress has really arrived; otherwise the missing message below would prove
    // nothing.
    ASSERT_TRUE(StepUntil([] { return ProgressOf(QuestAction::WinCampaignFight) == 1; }));
    world->Run(2.5);
    EXPECT_FALSE(IsShown("questDescription"));
    PopupSystem::Instance().HideMessagePopup();
    world->Run(2);
    EXPECT_FALSE(IsShown("questDescription"));
    // The chapter's narrator appears on screens where a quest can be done.
    Click("campaign");
    ASSERT_TRUE(StepUntil([&] { return IsShown("questCounter"); }));
    world->Run(0.5);
    Photograph("chapter-banner");
    // These wins come on top of the one counted under the popup and complete the quest, so the
    // narrator has no more reason to stay.
    Did("WinCampaignFight", 3);
    ASSERT_TRUE(StepUntil([&] { return !IsShown("characterPortrait"); })) << "the quest is done";
    ScreensManager::Instance().OpenMainScreen();
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    world->Run(1);
    // Goes to the fighters and back.
    ASSERT_NO_FATAL_FAILURE(OpenChapter());
    EXPECT_EQ(FirstStop(), firstStop) << "finished stops keep their places";
    // Dressing and the campaign are done by now, so the same button leads to the fighters instead
    // of the customization screen.
    ASSERT_NO_FATAL_FAILURE(Click("goButton"));
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Roster_Index); }));
    EXPECT_TRUE(StepUntil([&] { return IsShown("TutorialHighlight"); })) << "the next button is highlighted";
    Photograph("chapter-light");
    ScreensManager::Instance().OpenMainScreen();

    // The chapter's fight.
    ASSERT_TRUE(StepUntil([&] { return IsShown("questsGrid"); }));
    // The two recruits finish the remaining task, which brings up the fight button while the page
    // is open.
    Did("RecruitFighter", 2);
    ASSERT_TRUE(StepUntil([&] { return IsShown("fightButton"); })) << "the open page is updated";
    world->Run(0.8);
    Photograph("chapter-fight");
    ASSERT_NO_FATAL_FAILURE(Click("fightButton"));
    ASSERT_NO_FATAL_FAILURE(Watch("chapter-before-fight"));
    ASSERT_TRUE(StepUntil([&] { return IsShown("RosterFighterInformation"); }));
    // The outcome is settled for the first owned fighter before the fight begins, so the scenes
    // that follow a victory do not depend on chance. The fighter clicked next has to be that one.
    Pull(R"({"fight": {"fighter": )" + std::to_string(Gym::Current()->OwnedFighterIDs().at(0)) + R"(, "wins": true}})");
    Click("RosterFighterInformation");
    ASSERT_TRUE(StepUntil([&] { return IsShown("timerAndReadyButtonParent") && IsShown("readyButton"); }));
    Photograph("chapter-opponent");
    Click("readyButton");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_Arena_Versus); }));
    Click("fight");
    ASSERT_TRUE(StepUntil([&] { return IsShown("exitFight"); }));
    Click("exitFight");
    ASSERT_NO_FATAL_FAILURE(Watch("chapter-after-fight"));
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_Arena_Result); }));
    world->Run(1);
    Click("readyButton");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_Arena_Breakdown); }));
    Click("readyButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("claimButton"); })) << "the chapter waits in the hub";
    world->Run(1);
    Photograph("chapter-done");

    // The server pays, but its answer is lost, so the game sends the request again.
    const std::int64_t before = Owned(CurrencyType::Credits);
    // Set up before the claim and for one request only, so that the repeated request gets its
    // answer.
    Pull(R"({"path": "CollectQuestReward", "times": 1, "sentPart": 0.3})");
    ASSERT_NO_FATAL_FAILURE(Claim("chapter-1"));
    // The chapter pays 40 Credits once. Paying again for the repeated request would add 80.
    EXPECT_EQ(Owned(CurrencyType::Credits), before + 40);
    EXPECT_EQ(Chapter(), 2);
    EXPECT_TRUE(UserController::UserUnlocks().IsUnlocked(Unlocks::GamePlan));
    EXPECT_TRUE(IsShown("videos"));
    Photograph("chapter-2");
}

TEST_F(JourneyTest, TheBodyLessonGivesATrainerAndAMachine) {
    ASSERT_NO_FATAL_FAILURE(Enter());
    // Removes the trainer that the lesson gives, and puts another machine into the store room.
    int done = 0;
    // The two answers may come in either order, so a counter is used and the test goes on when it
    // reaches 2.
    Ask(Operations::RemoveGymTrainerOp, {.StorageTrainerId = 1}, {.settled = {this, [&] { ++done; }}});
    Ask(Operations::BuyGymItemOp, {.StorageGymItemId = 2}, {.settled = {this, [&] { ++done; }}});
    ASSERT_TRUE(StepUntil([&] { return done == 2; }));
    ManagerJourneyController::ShowCurrentChapter();
    ASSERT_NO_FATAL_FAILURE(Watch());
    // Each round begins with the chapter page open, left so by Watch or by the previous Claim.
    // Escape returns to the hub, where progress is reported and the chapter opened again. After
    // two chapters the BaseSkills lesson is due.
    for (int chapter = 1; chapter <= 2; ++chapter) {
        Press(Key::Escape);
        ASSERT_NO_FATAL_FAILURE(FinishChapter());
        ASSERT_NO_FATAL_FAILURE(OpenChapter());
        ASSERT_NO_FATAL_FAILURE(Claim());
    }
    Press(Key::Escape);
    world->Run(0.5);
    // Checks that failed without ending the test also count here, because the lesson builds on the
    // state reached so far.
    ASSERT_FALSE(HasFailure());
    const std::int64_t cash = UserController::UserEconomy().Gold().Count;
    ASSERT_TRUE(FeaturesTutorialController::ShouldShowFeatureTutorial(Unlocks::BaseSkills));
    ScreensManager::Instance().OpenMainScreen();
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    Photograph("lesson-begins");
    // The way ends when the lesson stands on its TrainsBaseStats step; the training itself is
    // explained later, on the training screen.
    const auto wasLed = [] {
        return FeaturesTutorialController::IsFeatureOnStep(Unlocks::BaseSkills,
                                                           FeaturesTutorialController::TrainsBaseStats);
    };
    Follow(wasLed, "the end of the way");
    Photograph("lesson-ends");
    EXPECT_TRUE(Lit().empty()) << "finished steps are not highlighted";
    EXPECT_EQ(UserController::UserEconomy().Gold().Count, cash) << "the trainer and machine are free";
    // Trainer 1 was removed at the start, so having this trainer again shows that the lesson
    // provided one.
    EXPECT_TRUE(Gym::Current()->HiredTrainers().Contains(1));

    // The next training starts with the lesson just learnt, then explains how to plan several sessions.
    const auto read = [&](Unlocks lesson) {
        // The bubble alone is not enough: the lesson must also highlight something. Enter then
        // finishes it, which makes room for the next lesson on the same screen.
        ASSERT_TRUE(StepUntil([&] { return IsShown("bubble") && !Lit().empty(); }));
        world->Run(0.5);
        Photograph("lesson-" + Enumeration::Name(lesson));
        Press(Key::Enter);
        EXPECT_TRUE(StepUntil([&] { return FeaturesTutorialController::IsTutorialFinished(lesson); }));
    };
    TrainingController::OpenTrainingScreen(Gym::Current()->OwnedFighters().front()->ID());
    ASSERT_NO_FATAL_FAILURE(read(Unlocks::BaseSkills));
    EXPECT_TRUE(Reads("Strength"));
    ASSERT_NO_FATAL_FAILURE(read(Unlocks::StreamlineTraining));
}

TEST_F(JourneyTest, EndsAfterTwelveChaptersWithEverythingUnlocked) {
    // The size is set before Enter, so that the whole journey is played in it. The chest's
    // position is compared with this width below, which shows whether the road has scrolled far
    // enough.
    window.width = 1024;
    window.height = 768;
    ASSERT_NO_FATAL_FAILURE(Enter());
    Click("next");
    ASSERT_NO_FATAL_FAILURE(Watch());
    for (int chapter = 1; chapter <= 12; ++chapter) {
        ASSERT_EQ(Chapter(), chapter);
        ASSERT_TRUE(StepUntil([&] { return IsShown("questsGrid"); }));
        // Takes pictures of chapters 1, 6 and 11 only.
        if (chapter % 5 == 1) Photograph("journey-" + std::to_string(chapter));
        Press(Key::Escape);
        ASSERT_NO_FATAL_FAILURE(FinishChapter());
        ManagerJourneyController::ShowCurrentChapter();
        ASSERT_TRUE(StepUntil([&] { return IsShown("claimButton") && IsShown("OpenJourneyChest"); }));
        world->Run(0.5);
        EXPECT_LT(Driver::PlaceOf(*Driver::Find("OpenJourneyChest")).x, window.width)
            << "the road scrolls to the chest";
        // The balance and the expected Credits are both read before the claim, because afterwards
        // CurrentChapter is already the next one. Other kinds of reward are left out of the sum.
        const std::int64_t before = Owned(CurrencyType::Credits);
        std::int32_t earned = 0;
        for (const ItemIdCount& item : ManagerJourneyController::CurrentChapter()->Rewards())
            if (item.CurrencyType() == CurrencyType::Credits) earned += item.Count;
        ASSERT_NO_FATAL_FAILURE(Claim(chapter == 12 ? "journey-end" : ""));
        EXPECT_EQ(Owned(CurrencyType::Credits), before + earned) << "chapter " << chapter;
    }
    EXPECT_FALSE(ManagerJourneyController::CurrentChapter()) << "no chapter is left";
    for (const Unlocks feature :
         {Unlocks::Teams, Unlocks::Disciplines, Unlocks::Tournaments, Unlocks::PrivateTournament, Unlocks::Gladiator})
        EXPECT_TRUE(UserController::UserUnlocks().IsUnlocked(feature)) << Enumeration::Name(feature);
    // The condition also acts: whenever an announcement is showing, it clicks it away, and the
    // wait goes on until the narrator's text can be read.
    ASSERT_TRUE(StepUntil([&] {
        if (IsShown("okay")) Click("okay"); // better gyms are announced first
        return Reads("There is more to win");
    })) << "the narrator says what is left";
    world->Run(1);
    Photograph("journey-over");
    Service::Get<IDialogueService>().Hide();
    EXPECT_TRUE(Places::IsAnnounced(Place::EventCenter)) << "the red dot stays until the first visit";
    ScreensManager::Instance().Open(Screens::GameEvents_GameEventsOverview);
    EXPECT_TRUE(StepUntil([] { return !Places::IsAnnounced(Place::EventCenter); }));
    ScreensManager::Instance().OpenMainScreen();
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));

    // With everything unlocked, each quest's button leads to a screen or says what is missing.
    constexpr std::array inHub{QuestAction::CollectGymIncomeXTimes, QuestAction::HaveXTXEquipment,
                               QuestAction::VisitTrialEvent};
    std::set<QuestAction> seen;
    // Closes popups one press at a time. The check comes before the key press, because Escape in a
    // hub without popups would itself bring up the question about quitting.
    const auto closePopups = [&] {
        EXPECT_TRUE(StepUntil([&] {
            if (!PopupSystem::Instance().IsShowingPopup()) return true;
            Press(Key::Escape);
            return false;
        }));
    };
    closePopups();
    for (const auto& [id, row] : Storage::GetGrid<QuestGSI>()->Values()) {
        // The quest is made up from the table row and marked as in progress, so the player need
        // not have received it.
        const UserQuest quest({.QuestStatus = QuestStatus::InProgress, .StorageQuestId = id}, row);
        // The insertion into seen comes last on purpose: a row that is skipped for another reason
        // does not use up its action, and a later row with the same action can still be tried.
        if (row->ForceNavigate || !NavigationQuestsGuideHelper::KnowsWay(quest) ||
            quest.ActionCode() == QuestAction::DefeatCustomFighterX || !seen.insert(quest.ActionCode()).second)
            continue;
        SCOPED_TRACE(Enumeration::Name(quest.ActionCode()));
        NavigationQuestsGuideHelper::SetupQuestGuide(quest);
        world->Run(0.5);
        // A popup has to be open exactly when there is a reason to wait. A popup without a reason
        // fails the check, and so does a reason without a popup.
        const bool mustWait = !NavigationQuestsGuideHelper::ReasonToWait(quest).empty();
        EXPECT_EQ(PopupSystem::Instance().CurrentOpenPopup() != nullptr, mustWait) << "no error may appear";
        // Leaving the main screen or showing a popup counts as being led. The actions in inHub are
        // done in the hub itself, so they pass without either.
        const auto isLed = [&] {
            return std::ranges::count(inHub, quest.ActionCode()) || !IsAt(Screens::Main) ||
                   PopupSystem::Instance().IsShowingPopup();
        };
        EXPECT_TRUE(StepUntil(isLed, 10)) << "the quest leads nowhere"; // some screens send a request first
        closePopups();
        ScreensManager::Instance().OpenMainScreen();
        ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
        closePopups(); // the hub may have news
    }
    // Guards against a loop that passes only because nearly all rows were skipped: at least 51
    // different actions must have been tried.
    EXPECT_GT(seen.size(), 50U);
}

}
}
