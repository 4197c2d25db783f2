/*
 * Plays the training part of the game through its interface and checks the result against the
 * game's own data. A test enters a gym as a named player, clicks objects by name and lets the
 * world run until the expected screen or popup is there. It then compares the plan, the running
 * trainings or the fighter's points with what it expects. The fixture's helpers get a fighter and
 * a skill into a plan. Reading the plan needs the simple training screen to be the current one, so
 * waits check the screen first.
 */
#include "PlayedGame.h"

#include "client/appearance/FighterPortrait.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/fighters/RosterScreens.h"
#include "client/gym/Gym.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/quests/NavigationQuestsGuideHelper.h"
#include "client/training/Screens.h"
#include "client/training/TrainingCollectingFunctions.h"
#include "client/training/Trainings.h"
#include "client/training/views/SimpleTrainingScreen.h"
#include "client/training/views/TrainingSkillListElement.h"

#include <set>

namespace tolvex {
namespace {

// A player who trains fighters.
struct TrainingTest : PlayedGame {
    bool IsOn(VekScreen_Type screen) const { return ScreensManager::Instance().CurrentScreenTypeIs(screen); }
    // Selects the first fighter of the list.
    void ChooseFighter() {
        Click("train");
        ASSERT_TRUE(StepUntil([&] { return IsOn(Screens::FighterSelectTraining) && IsShown("doing"); }));
        ClickRow("fighters", 0);
        ASSERT_TRUE(StepUntil([&] { return IsOn(Screens::Training_SimpleTrainingScreen) && HasSkills(); }));
    }
    void ChooseSkill(std::uint8_t skill) {
        // Presses the first tile that has this ID and leaves the method at once. A missing tile is
        // reported without stopping the test, so the steps after it still run.
        for (const ui::ListRow* tile : world->FindComponents<TrainingSkillListElement>())
            if (tile->Id() == skill) return Click(tile->Object());
        ADD_FAILURE() << "Skill " << int{skill} << " is not offered";
    }
    void ClickRow(const std::string& list, int index) {
        // Several views may be found, so a view counts only if its object has the right name and
        // it has a row at this index. Indexes start at 0: ClickRow("fighters", 1) presses the
        // second fighter.
        for (const ui::ListView* view : world->FindComponents<ui::ListView>())
            if (view->Object().Name() == list && view->RowAt(index)) return view->RowAt(index)->Press();
        ADD_FAILURE() << "there is no row " << index << " of " << list;
    }
    // The cast is to a reference and throws std::bad_cast if another screen is current. Call it
    // only where the simple training screen is known to be open; a test that needs the plan on
    // other screens has to keep a pointer to it.
    TrainingSession& Plan() const {
        return *dynamic_cast<SimpleTrainingScreen&>(*ScreensManager::Instance().CurrentScreen()).Subject().session;
    }
    // A chosen skill is the sign that the plan can be used. In a wait, this belongs behind
    // IsOn(...) &&, because Plan() must not run while another screen is still open.
    bool HasSkills() const { return Plan().ChosenSkill() != nullptr; }
    // Reads the value from the gym, not from the screen, so it can be compared with what the page
    // displays. The gym must still have the fighter, as the result of the lookup is used directly.
    std::int32_t Points(std::int64_t fighter, std::uint8_t skill) const {
        return Gym::Current()->GetFighter(fighter)->GetSkillValue(static_cast<AllSkillsEnum>(skill));
    }
};

TEST_F(TrainingTest, SkipsTheResultOfAFighterWhoWasReleasedOnAnotherDevice) {
    EnterGymAs("veteran");
    const auto fighters = Gym::Current()->OwnedFighterIDs();
    // The two results differ only in their fighter. The first one is shown while the second waits
    // for its turn.
    TrainingCollectingFunctions::ShowEnded({{.FighterId = fighters[0], .StorageTrainerId = 1, .SKillId = 1},
                                            {.FighterId = fighters[1], .StorageTrainerId = 1, .SKillId = 1}});
    ASSERT_TRUE(StepUntil([&] { return IsShown("done"); }));
    // This has to happen while the first result is still open, so that the second fighter is
    // already gone when "done" asks for the next result.
    Gym::Current()->DeleteFighters(std::vector{fighters[1]});
    world->Run(2);
    Click("done");
    EXPECT_TRUE(StepUntil([] { return !PopupSystem::Instance().IsShowingPopup(); }));
}

TEST_F(TrainingTest, TasksLeadToNewFightersIfEverybodyHasTheLevel) {
    EnterGymAs("veteran");
    constexpr std::int16_t trainFiveTimes = 3001, reachLevelTwo = 204;
    // Makes a running quest from nothing but its ID, so the test doesn't depend on the quests that
    // the player has at the moment.
    const auto go = [](std::int16_t quest) {
        NavigationQuestsGuideHelper::SetupQuestGuide(
            UserQuest({.QuestStatus = QuestStatus::InProgress, .StorageQuestId = quest}));
    };
    go(trainFiveTimes);
    EXPECT_TRUE(StepUntil([&] { return IsOn(Screens::Training_SimpleTrainingScreen); }));
    // Starts from the training screen that the previous quest has opened, so the roster can only
    // appear if this quest leads there.
    go(reachLevelTwo);
    EXPECT_TRUE(StepUntil([&] { return IsOn(Screens::Roster_Index); }));
}

TEST_F(TrainingTest, ANewPlayerTrainsCollectsAndContinues) {
    constexpr const char* waitingPoints = "CollectIcon_Template_FinishTraining";
    EnterGymAs("beginner");
    Click("train");
    ASSERT_TRUE(StepUntil([&] { return IsOn(Screens::FighterSelectTraining) && IsShown("doing"); }));
    // Counts different textures, not portraits. The set compares pointers, so two portraits that
    // share one texture count once, and a portrait without a texture is left out. If three
    // fighters had only two textures between them, the result would be 2 and the wait below would
    // fail.
    const auto faces = [&] {
        std::set<std::shared_ptr<Texture>> all;
        for (const FighterPortrait* face : world->FindComponents<FighterPortrait>())
            if (face->GetTexture()) all.insert(face->GetTexture());
        return all.size();
    };
    ASSERT_TRUE(StepUntil([&] { return faces() == Gym::Current()->OwnedFighters().size(); }))
        << "each portrait is different";
    Photograph("training-who");
    ClickRow("fighters", 0);
    ASSERT_TRUE(StepUntil([&] { return IsOn(Screens::Training_SimpleTrainingScreen) && HasSkills(); }));
    // The first machine and the first trainer support this skill, whatever the fighter's best one is.
    constexpr std::uint8_t punches = 2;
    ChooseSkill(punches);
    EXPECT_EQ(Plan().Validity(), TrainingSessionValidity::Valid) << "a machine and a trainer are proposed";
    Photograph("training-plan");
    // The IDs and the points are kept now because the test goes on to the gym and to popups, where
    // Plan() can't be called.
    const std::int64_t fighter = Plan().ChosenFighter()->ID();
    const std::uint8_t skill = Plan().ChosenSkill()->SkillID();
    const std::int32_t before = Points(fighter, skill);

    // A double click. Between two calls of Click("start"), the training could end.
    const SceneObject& start = *Driver::Find("start");
    Click(start);
    Click(start);
    ASSERT_TRUE(StepUntil([&] { return IsShown("confirmButton"); })) << "\"Train somebody else?\"";
    // The second click must neither start another training nor answer the question that the first
    // one has brought up.
    EXPECT_EQ(Trainings::All().size(), 1U);
    EXPECT_EQ(Points(fighter, skill), before) << "points are only added at the end";
    Click("cancelButton");
    ASSERT_TRUE(StepUntil([&] { return IsInGym() && IsShown("TrainingSlim"); }));
    Photograph("training-running");

    // The clock moves on before the game starts again. The game therefore finds a training that
    // has already ended while it was closed, and has to offer its points.
    Advance(3600);
    StartAgreed();
    ASSERT_TRUE(StepUntil([&] { return IsInGym() && IsShown(waitingPoints); })) << "the points were kept";
    Click(waitingPoints);
    ASSERT_TRUE(StepUntil([&] { return IsShown("skillValue"); }));
    const std::int32_t after = Points(fighter, skill);
    EXPECT_GT(after, before);
    // The page gets some time before its text is compared with the value from the gym.
    world->Run(2);
    EXPECT_TRUE(Reads(std::to_string(after)));
    Photograph("training-complete");

    const SceneObject& again = *Driver::Find("again");
    Click(again); // double click before the loading wheel appears
    Click(again);
    // Waits until the old result has gone, so that the count below is taken after the clicks have
    // had their effect.
    ASSERT_TRUE(StepUntil([&] { return !IsShown("skillValue"); }));
    EXPECT_EQ(Trainings::All().size(), 1U) << "one click starts one training";

    // Selecting a fighter for a fight collects their training and highlights the next button.
    Advance(3600);
    StartAgreed();
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    Click("fight");
    ASSERT_TRUE(StepUntil([&] { return IsShown("quickFight"); }));
    Click("quickFight");
    ASSERT_TRUE(StepUntil([&] { return IsShown("RosterFighterInformation"); }));
    // Looks for the row by the fighter's ID instead of its position, because only this fighter has
    // a training to collect.
    for (ui::ListRow* row : world->FindComponents<ui::ListRow>())
        if (row->Id() == fighter) row->Press();
    ASSERT_TRUE(StepUntil([&] { return IsShown("skillValue"); }));
    world->Run(2);
    Press(Key::Escape);
    EXPECT_TRUE(StepUntil([&] { return IsShown("chosen"); }));
    Photograph("training-free-to-fight");
}

// The player selects a skill without having its machine or trainer, and gets both on the way.
TEST_F(TrainingTest, MissingItemsAreBoughtOnTheWay) {
    constexpr std::uint8_t strikeDefence = 12;
    EnterGymAs("beginner");
    ChooseFighter();
    Click("baseStatsTab");
    EXPECT_TRUE(IsShown("baseStatsLock")) << "base stats need a better gym";
    EXPECT_FALSE(IsShown("machine"));
    Photograph("training-body-shut");
    // "mode" switches between the simple and the full training screen. The lock must be there in
    // both, so the test goes to the other screen and back before it picks a skill.
    Click("mode");
    ASSERT_TRUE(StepUntil([&] { return IsOn(Screens::Training_TrainingScreen) && IsShown("baseStatsLock"); }));
    Photograph("training-all-body-shut");
    Click("mode");
    ASSERT_TRUE(StepUntil([&] { return IsOn(Screens::Training_SimpleTrainingScreen) && IsShown("fightSkillsTab"); }));
    Click("fightSkillsTab");
    ChooseSkill(strikeDefence);
    Click("start");
    // The plan lacks a machine, so "start" opens an offer instead of starting. The same button
    // later opens the offer for a trainer, and starts the training only when nothing is missing.
    EXPECT_TRUE(IsShown("equipmentModule"));
    Photograph("training-buy");
    const std::size_t items = Gym::Current()->Items().Size();
    Click("offerButton");
    Click("confirmButton");
    // The plan reports one missing thing at a time: with the machine bought, the trainer is next,
    // and after that the plan is valid.
    ASSERT_TRUE(StepUntil([&] { return Plan().Validity() == TrainingSessionValidity::NoTrainerBought; }))
        << "the machine was bought";
    EXPECT_EQ(Gym::Current()->Items().Size(), items + 1);

    Click("start");
    EXPECT_TRUE(IsShown("trainerModule"));
    Photograph("training-hire");
    Click("offerButton");
    Click("confirmButton");
    ASSERT_TRUE(StepUntil([&] { return Plan().Validity() == TrainingSessionValidity::Valid; }));

    // The server fails at the start; the button must work again.
    Pull(R"({"path": "StartTraining", "times": 1, "status": 500})");
    Click("start");
    ASSERT_TRUE(StepUntil([&] { return IsShown("okayButton"); }));
    Photograph("training-failed");
    Click("okayButton");
    // A refused start must not leave a training behind, or the count of 1 below would prove
    // nothing.
    EXPECT_TRUE(Trainings::All().empty());
    Click("start");
    EXPECT_TRUE(StepUntil([] { return Trainings::All().size() == 1; }));
}

TEST_F(TrainingTest, BothModesUseTheChosenMachine) {
    EnterGymAs("veteran");
    ChooseFighter();
    // The pointer is taken here because Plan() would throw on the full training screen.
    TrainingSession* const plan = &Plan(); // both modes share it
    Click("mode");
    ASSERT_TRUE(StepUntil([&] { return IsOn(Screens::Training_TrainingScreen) && IsShown("equipmentModule"); }));
    const auto others = TrainingEquipment::OwnedFor(*plan->ChosenSkill());
    // Looks for an owned machine for the same skill that isn't the proposed one. The veteran needs
    // at least two of them, otherwise the test stops at the next check.
    const auto other = std::ranges::find_if(
        others, [&](const auto& one) { return one.StorageID() != plan->ChosenEquipment()->StorageID(); });
    ASSERT_NE(other, others.end());
    plan->ChooseEquipment(other->StorageID());
    Click("mode");
    ASSERT_TRUE(StepUntil([&] { return IsOn(Screens::Training_SimpleTrainingScreen) && IsShown("machine"); }));
    // Gives the screen time to load, since a proposal made while loading could replace the chosen
    // machine.
    world->Run(0.5);
    EXPECT_EQ(plan->ChosenEquipment()->StorageID(), other->StorageID());
}

TEST_F(TrainingTest, APlanStaysUntilSomethingElseIsChosen) {
    constexpr std::uint8_t takedowns = 9, punches = 2; // the fighter has learned all about punches
    EnterGymAs("veteran");
    ChooseFighter();
    ChooseSkill(takedowns);
    // Raises the multiplier from 1 to 2. It serves as a mark: a plan that was made anew would be
    // back at 1, even with the same fighter and skill.
    Click("more");
    const std::int64_t first = Plan().ChosenFighter()->ID();
    // Checks fighter, skill and multiplier together. The text names the step before it, so a
    // failure tells which of them has changed the plan. A failed ASSERT_TRUE leaves only this
    // lambda, not the test.
    const auto expectSamePlan = [&](const std::string& after) {
        ASSERT_TRUE(StepUntil([&] { return IsOn(Screens::Training_SimpleTrainingScreen) && HasSkills(); })) << after;
        world->Run(0.5); // the page loads the fighter again
        EXPECT_EQ(Plan().ChosenFighter()->ID(), first) << after;
        EXPECT_EQ(Plan().ChosenSkill()->SkillID(), takedowns) << after;
        EXPECT_EQ(Plan().TrainingMultiplier, 2) << after;
    };
    ChooseSkill(takedowns);
    expectSamePlan("choosing the skill again");
    ChooseSkill(punches);
    expectSamePlan("a skill at its limit");
    Click("other");
    ASSERT_TRUE(StepUntil([&] { return IsOn(Screens::FighterSelectTraining); }));
    Press(Key::Escape);
    expectSamePlan("looking at the other fighters");

    Click("other");
    ASSERT_TRUE(StepUntil([&] { return IsOn(Screens::FighterSelectTraining) && IsShown("doing"); }));
    Gym::Current()->DeleteFighters(std::vector{first}); // released on another device
    world->Run(0.5);
    // The released fighter was chosen from row 0. Row 1 is somebody else whether or not the list
    // has already dropped the released one.
    ClickRow("fighters", 1);
    ASSERT_TRUE(StepUntil([&] { return IsOn(Screens::Training_SimpleTrainingScreen) && HasSkills(); }));
    EXPECT_NE(Plan().ChosenFighter()->ID(), first);
    EXPECT_EQ(Plan().TrainingMultiplier, 1);
}

TEST_F(TrainingTest, MentalTrainingCanBeUpgradedAndReset) {
    EnterGymAs("veteran");
    const FighterPointer fighter = Gym::Current()->OwnedFighters().front();
    NavigationBundlesHelper::OpenMentalTraining(fighter);
    ASSERT_TRUE(StepUntil([&] { return IsShown("upgrade"); }));
    Photograph("mental");
    // Reads the balance again on each call, so the waits below see every change.
    const auto points = [] { return UserController::UserEconomy().QiPoints().Count; };
    const std::int32_t before = points();
    // Ends when no upgrade is offered any more. The limit of 20 keeps the test from running on if
    // the button never disappears.
    for (int level = 1; level <= 20 && IsShown("upgrade"); ++level) {
        const std::int32_t left = points();
        Click("upgrade");
        // Waiting for the balance to fall below its value before the click shows that this upgrade
        // was paid for, before the next click follows.
        ASSERT_TRUE(StepUntil([&] { return points() < left; }));
        world->Run(0.3);
    }
    EXPECT_LT(points(), before);
    ASSERT_TRUE(IsShown("resetButton")) << "no upgrades are left";
    Photograph("mental-cap");
    Click("resetButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("confirmButton"); }));
    Photograph("mental-question");
    Click("confirmButton");
    // The reset must give back everything. If upgrades had taken a balance from 50 to 35, it would
    // have to be exactly 50 again.
    ASSERT_TRUE(StepUntil([&] { return points() == before; }));
    Photograph("mental-reset");
}

}
}
