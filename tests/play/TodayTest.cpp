/*
 * Plays through the daily tasks, a newcomer's special days and the collecting of achievement,
 * league and perk rewards, on a server that the tests steer with JSON. Enter picks the player and
 * Did reports deeds under that login, so Enter has to come first. After each action the tests wait
 * with StepUntil for the game to show the outcome, then check rows, texts and balances. Fatal
 * assertions in a helper end just that helper, so the tests wrap such calls in
 * ASSERT_NO_FATAL_FAILURE.
 */
#include "PlayedGame.h"

#include "base/ui/ListView.h"
#include "base/ui/Pulse.h"
#include "client/fighters/RosterScreens.h"
#include "client/link/Ask.h"
#include "client/link/LinkHooks.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/quests/AchievementManager.h"
#include "client/quests/DayQuestsChain.h"
#include "client/quests/QuestHooks.h"
#include "client/quests/Screens.h"
#include "client/quests/views/IntroEventScreen.h"
#include "client/widgets/MilestoneHandler.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Quests.h"

#include <algorithm>
#include <set>

namespace tolvex {
namespace {

// In seconds, the unit that Advance takes.
constexpr int day = 86400;

struct TodayTest : PlayedGame {
    // Empty until Enter sets it; Did addresses its deeds to this player.
    std::string login;

    void Enter(const std::string& who) {
        login = who;
        ASSERT_NO_FATAL_FAILURE(EnterGymAs(login));
        world->Run(1);
    }
    // The JSON is glued together without escaping, so neither the login nor the action may contain
    // quotes or backslashes. For "veteran", Did("TrainFighter", 2) pulls {"deed": {"to":
    // "veteran", "action": "TrainFighter", "count": 2, "value": 0}}.
    void Did(const std::string& action, int count = 1, int value = 0) {
        Pull(R"({"deed": {"to": ")" + login + R"(", "action": ")" + action + R"(", "count": )" + std::to_string(count) +
             R"(, "value": )" + std::to_string(value) + "}}");
    }
    static bool IsAt(VekScreen_Type type) { return ScreensManager::Instance().CurrentScreenTypeIs(type); }
    // Throws instead of waiting when no list has this name, also inside a StepUntil condition, so
    // the page with the list must already be open.
    ui::ListView& List(const std::string& name) {
        for (ui::ListView* list : world->FindComponents<ui::ListView>())
            if (list->Object().Name() == name) return *list;
        throw std::runtime_error("There is no " + name);
    }
    // Collects the first reward of the list.
    void Collect(const std::string& list, CurrencyType coins) {
        const std::int32_t before = Owned(coins);
        // Presses the top row without looking at it. Callers first make sure that a finished entry
        // is there.
        List(list).RowAt(0)->Press();
        ASSERT_TRUE(StepUntil([&] { return IsShown("contentDisplay"); }));
        EXPECT_GT(Owned(coins), before);
        // Nothing is clicked here: the display has to go away by itself before the next press can
        // reach the page.
        ASSERT_TRUE(StepUntil([&] { return !PopupSystem::Instance().IsShowingPopup(); }));
        world->Run(1.5);
    }
    // Sorted by threshold, because the order in which components are found means nothing. Thus
    // front() is the chest that needs the fewest points and at(1) the next one.
    std::vector<MilestoneChest*> Chests() {
        auto chests = world->FindComponents<MilestoneChest>();
        std::ranges::sort(chests, {}, [](const MilestoneChest* chest) { return chest->Data().RequiredTreshold; });
        return {chests.begin(), chests.end()};
    }
    void OpenChest(MilestoneChest& chest, const std::string& picture) {
        chest.OnClickChest();
        // The reload comes between the click and the look at the content. The chest is used again
        // afterwards, so the page has to keep the same object through the reload.
        HandleConnectionRestored(true); // loads the player's data again
        ASSERT_TRUE(StepUntil([] { return LoadingManager::Instance().DoneFullLoading(); }));
        world->Run(0.5);
        Photograph(picture);
        Click("button");
        ASSERT_TRUE(StepUntil([&] { return chest.CurrentStatus() == MilestoneStatus::OPENED; }));
        ASSERT_TRUE(StepUntil([&] { return !PopupSystem::Instance().IsShowingPopup(); })) << "the content is seen once";
    }
};

TEST_F(TodayTest, TasksFillABarWithChestsAndRestartAtMidnight) {
    ASSERT_NO_FATAL_FAILURE(Enter("veteran"));
    Click("quests");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Manager_DailyObjectives); }));
    world->Run(1.5);
    Photograph("today");
    Did("TrainFighter", 2);
    ASSERT_TRUE(StepUntil([&] { return IsShown("questDescription"); })) << "the progress is shown";
    Photograph("today-progress");
    ASSERT_TRUE(StepUntil([&] { return !IsShown("questDescription"); }));
    // Leaves time for the same progress to show up a second time, which the next check would
    // catch.
    world->Run(3);
    EXPECT_FALSE(IsShown("questDescription")) << "once";

    Did("TrainFighter", 3);
    Did("FightXCampaignFights", 5);
    // A set, because the condition runs again and again while one text is visible. Repeated
    // sightings count once, and two different texts end the wait.
    std::set<std::string> told;
    const auto hasToldBoth = [&] {
        if (const SceneObject* const task = Driver::Find("questDescription"))
            told.insert(task->GetComponent<ui::Label>()->Text());
        return told.size() == 2;
    };
    EXPECT_TRUE(StepUntil(hasToldBoth, 10)) << "one after the other";
    // Entry 1 is the second row. Once it is completed, two finished tasks can be collected one
    // after the other from the top.
    ASSERT_TRUE(StepUntil([&] { return List("objectives").EntryAt<UserQuest>(1).IsCompleted(); }));
    world->Run(1);
    Photograph("today-done");
    ASSERT_NO_FATAL_FAILURE(Collect("objectives", CurrencyType::DailyObjectivePoints));
    // One reward is too little for the cheapest chest. The second one brings the points to 25,
    // which unlocks it.
    EXPECT_EQ(Chests().front()->CurrentStatus(), MilestoneStatus::LOCKED);
    ASSERT_NO_FATAL_FAILURE(Collect("objectives", CurrencyType::DailyObjectivePoints));
    EXPECT_EQ(Owned(CurrencyType::DailyObjectivePoints), 25);
    ASSERT_EQ(Chests().front()->CurrentStatus(), MilestoneStatus::UNLOCKED);
    Photograph("today-chest");
    // Taken before the chest is opened and read again afterwards, to see the same pulse stop.
    const auto* const pulse = Chests().front()->Object().GetComponentInChildren<ui::Pulse>();
    EXPECT_TRUE(pulse->Enabled()) << "the chest waits to be opened";
    const std::int32_t cash = Owned(CurrencyType::Cash);
    ASSERT_NO_FATAL_FAILURE(OpenChest(*Chests().front(), "today-chest-open"));
    EXPECT_GT(Owned(CurrencyType::Cash), cash);
    EXPECT_FALSE(pulse->Enabled());

    // The player is still looking into the next chest at midnight.
    Did("CollectGymIncomeXTimes", 2);
    Did("WinCampaignFight", 3);
    // Waits in each pass until a finished task has moved to the top, since Collect presses row 0.
    for (int tasks = 0; tasks < 2; ++tasks) {
        ASSERT_TRUE(StepUntil([&] { return List("objectives").EntryAt<UserQuest>(0).IsCompleted(); }));
        ASSERT_NO_FATAL_FAILURE(Collect("objectives", CurrencyType::DailyObjectivePoints));
    }
    ASSERT_EQ(Chests().at(1)->CurrentStatus(), MilestoneStatus::UNLOCKED);
    // Clicks the chest directly, because OpenChest would go on to close the content that must
    // still be open at midnight.
    Chests().at(1)->OnClickChest();
    // The cast cuts off fractions, so a second is added to land behind midnight: with 3600.7
    // seconds left, it advances 3601.
    Advance(static_cast<int>(ServerDateTime::UtcBeginOfNextDay().TimeLeft().TotalSeconds()) + 1);
    ASSERT_TRUE(StepUntil([&] { return Owned(CurrencyType::DailyObjectivePoints) == 0; })) << "the page is updated";
    world->Run(2);
    ClickWithin("MilestoneContentsDisplay", "button");
    EXPECT_TRUE(Reads("Its contents are in your inbox"));
    Photograph("today-chest-closed");
    Click("okayButton");
    // This chest was opened before midnight, so being locked again shows that the new day starts
    // from nothing.
    EXPECT_EQ(Chests().front()->CurrentStatus(), MilestoneStatus::LOCKED);
    EXPECT_TRUE(std::ranges::all_of(AchievementManager::GetAllDailyObjectives(), &UserQuest::IsInProgress));
    Photograph("today-midnight");
}

TEST_F(TodayTest, ANewPlayerHasSevenSpecialDays) {
    // Written before Enter, so that the setting is in place when the player arrives.
    Files::Write(server.Folder() / "settings.json", R"({"tutorialDone": true})");
    ASSERT_NO_FATAL_FAILURE(Enter("ann"));
    EXPECT_FALSE(IsShown("trialEvent"));
    // These four kinds of deeds together complete quest 100, whose reward makes the event appear
    // in the hub.
    Did("DressFighter");
    Did("RecruitFighter", 2);
    Did("WinCampaignFight", 3);
    Did("DefeatCustomFighterX", 1, 1);
    constexpr std::int16_t chapter = 100;
    ASSERT_TRUE(StepUntil([&] { return AchievementManager::GetQuestData(chapter)->IsCompleted(); }));
    // Action and count are read from the task itself, so the test works with whichever task comes
    // first.
    const UserQuestPointer task = AchievementManager::GetAllDailyObjectives().front();
    Did(Enumeration::Name(task->ActionCode()), task->ActionCount());
    ASSERT_TRUE(StepUntil([] { return AchievementManager::HasUnclaimedDailyReward(); }));
    // Sends the request without opening a page, so the player is still in the hub when the event
    // appears.
    Ask(Operations::CollectQuestRewardOp, {.StorageQuestId = chapter});
    ASSERT_TRUE(StepUntil([&] { return IsShown("trialEvent"); })) << "chapter 1 unlocks it";
    EXPECT_TRUE(IsShown("quests")) << "the reward of a daily task waits there";
    Photograph("newcomer-hub");
    Click("trialEvent");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::IntroEventScreen); }));
    world->Run(1.5);
    Photograph("newcomer-day-1");
    // Rows count from zero, so this is the second day. It can be chosen while locked, but shows a
    // lock instead of its quests.
    List("days").RowAt(1)->Press();
    world->Run(1);
    ASSERT_TRUE(IsShown("dayLocked"));
    Photograph("newcomer-day-2-shut");
    Advance(day);
    ASSERT_TRUE(StepUntil([&] { return !IsShown("dayLocked"); })) << "the page is updated";
    world->Run(1);
    EXPECT_EQ(List("quests").Count(), 4);
    Photograph("newcomer-day-2");
    Did("FightXCampaignFights", 10);
    ASSERT_TRUE(StepUntil([&] { return List("quests").EntryAt<UserQuest>(0).IsCompleted(); }));
    // Leaving and entering again makes the page choose a day anew, which is checked below.
    ScreensManager::Instance().OpenMainScreen();
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    Click("trialEvent");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::IntroEventScreen); }));
    world->Run(1);
    EXPECT_EQ(List("days").Chosen(), 1) << "the first day with a reward";
    List("days").RowAt(1)->Press();
    world->Run(1);
    ASSERT_NO_FATAL_FAILURE(Collect("quests", CurrencyType::StarCoins));
    ScreensManager::Instance().OpenMainScreen();
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    EXPECT_TRUE(StepUntil([&] { return !IsShown("quests"); }, 5)) << "the special days replace the daily tasks";
    Click("trialEvent");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::IntroEventScreen); }));
    // One day has already passed, so this makes eight days since the player entered, more than the
    // seven of the event. The page stays open meanwhile.
    Advance(7 * day);
    ASSERT_TRUE(StepUntil([&] { return Reads("This event is over."); })) << "the page closes and says why";
    Press(Key::Escape);
    ASSERT_TRUE(StepUntil([&] { return IsInGym() && !IsShown("trialEvent"); }));
    EXPECT_TRUE(StepUntil([&] { return IsShown("quests"); }));
    // A quest may still send the player there after the event has ended.
    DayQuestsChain::VisitTrialEvent({});
    // Gives a screen the time to open; without it, the check would pass before anything could
    // happen.
    world->Run(1);
    EXPECT_TRUE(IsInGym()) << "there is nothing to show any more";
}

// Collects from three pages in a row with one login. Each balance is read just before its click,
// so the earlier rewards don't blur the comparison.
TEST_F(TodayTest, AchievementsAndLeagueRewardsCanBeCollected) {
    ASSERT_NO_FATAL_FAILURE(Enter("veteran"));
    ScreensManager::Instance().Open(Screens::Manager_Achievements);
    world->Run(1);
    Photograph("achievements");
    ASSERT_NO_FATAL_FAILURE(Collect("achievements", CurrencyType::Credits));

    ScreensManager::Instance().Open(Screens::Roster_Index);
    ASSERT_TRUE(StepUntil([&] { return IsShown("chest"); }));
    world->Run(0.5);
    Photograph("league-pay");
    const std::int32_t prestige = Owned(CurrencyType::Prestige);
    Click("chest");
    ASSERT_TRUE(StepUntil([&] { return IsShown("okayButton"); }));
    world->Run(1);
    Photograph("league-pay-taken");
    Click("okayButton");
    EXPECT_GT(Owned(CurrencyType::Prestige), prestige);
    ASSERT_TRUE(StepUntil([&] { return !IsShown("chest"); }));

    ScreensManager::Instance().Open(Screens::ManagerPerks_ManagerPerks);
    world->Run(1);
    Photograph("perks");
    const std::int32_t coins = Owned(CurrencyType::TeamChallengeCoin);
    Click("upgrade");
    ASSERT_TRUE(StepUntil([&] { return Owned(CurrencyType::TeamChallengeCoin) < coins; }));
    // The balance after the first purchase. The second click follows at once and must leave it as
    // it is, while the third, half a second later, has to lower it again.
    const std::int32_t left = Owned(CurrencyType::TeamChallengeCoin);
    Click("upgrade");
    world->Run(0.5);
    EXPECT_EQ(Owned(CurrencyType::TeamChallengeCoin), left) << "a double click buys one level";
    Photograph("perks-upgraded");
    Click("upgrade");
    EXPECT_TRUE(StepUntil([&] { return Owned(CurrencyType::TeamChallengeCoin) < left; }));
}

}
}
