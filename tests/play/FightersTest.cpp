/*
 * Drives the running client through its fighter pages: it clicks controls by name, steps the world
 * until a condition holds, then compares what is shown with the data behind it. A test first signs
 * in through the fixture, because the gym and its fighters can be read only after that. Most tests
 * then keep one fighter in the shared `fighter` field, so that the page and the checks concern the
 * same object. Changes that need an answer are awaited on the data first, and the fixed pauses
 * after them give the page time to follow.
 */
#include "PlayedGame.h"

#include "base/ui/ListView.h"
#include "base/ui/Slider.h"
#include "base/ui/TextInput.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/fighters/PageScreens.h"
#include "client/fighters/RosterScreens.h"
#include "client/fighters/Screens.h"
#include "client/fighters/SkillData.h"
#include "client/fighters/TalentScreens.h"
#include "client/fighters/TalentsController.h"
#include "client/fighters/views/FighterInfoSlot.h"
#include "client/fighters/views/TacticsElements.h"
#include "client/fighters/views/WeightClassScreens.h"
#include "client/fighters/widgets/SkillRow.h"
#include "client/fights/FightManager.h"
#include "client/gym/Gym.h"
#include "client/gym/visit/Screens.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/link/Ask.h"
#include "client/quests/NavigationQuestsGuideHelper.h"
#include "client/screens/views/VekBundleScreens.h"
#include "client/startup/CredentialStorage.h"
#include "shared/data/Storage.h"
#include "shared/enums/ActivityStateType.h"
#include "shared/messages/Fights.h"
#include "shared/messages/Operations.h"
#include "shared/tables/TacticGSI.h"
#include "texts/Fighters.h"
#include "texts/Popups.h"
#include "texts/Training.h"

#include <algorithm>

namespace tolvex {
namespace {

// An ASSERT in one of these helpers ends only the helper, not the test that called it. Where later
// steps would be harmful after a failure, the caller has to wrap the call in
// ASSERT_NO_FATAL_FAILURE.
struct FightersTest : PlayedGame {
    // The login is stored as the device's credential before Return starts the game, so the order
    // matters: a credential written later would not decide which gym is entered.
    void EnterGymAs(const std::string& login) {
        OpenWorld();
        Preferences::Get().Open(Application::Get().dataFolder / "preferences.db");
        CredentialStorage::Write("DeviceId", login);
        Return();
    }
    // Kept apart from EnterGymAs so that a test can start the game again after quitting, with the
    // credential that is already stored.
    void Return() {
        StartAgreed();
        ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
        world->Run(0.5);
    }
    // Waits for the screen type to become current and then a little longer, so that the next click
    // does not come right at the moment of the change.
    void WaitFor(VekScreen_Type screen) {
        ASSERT_TRUE(StepUntil([&] { return ScreensManager::Instance().CurrentScreenTypeIs(screen); }))
            << Enumeration::Name(screen);
        world->Run(0.6);
    }
    // Moves inside the bundle that is open now and opens nothing new, so the page has to belong to
    // that bundle.
    void GoToPage(VekScreen_Type page) {
        ScreensManager::Instance().CurrentBundle()->CenterOnScreenType(page);
        WaitFor(page);
    }
    void WaitUntilShown(const std::string& button) {
        ASSERT_TRUE(StepUntil([&] { return IsShown(button); })) << button;
        world->Run(0.4);
    }
    // Must start where the "roster" button can be clicked, with at least one owned fighter. The
    // field is filled from the gym's data while the click goes to a named control, so both have to
    // mean the same fighter.
    void OpenFirstFighter() {
        Click("roster");
        WaitFor(Screens::Roster_Index);
        fighter = Gym::Current()->OwnedFighters().front();
        Click("RosterFighterInformation");
        WaitFor(Screens::Fighter_Information);
    }
    // Chooses a fighter who has earned points during their training.
    void EnterWithPointsInTraining() {
        EnterGymAs("veteran");
        const auto& all = Gym::Current()->OwnedFighters();
        // Fighters whose training already has points to collect are passed over, so the only
        // points in play are the ones added below.
        const auto busy = std::ranges::find_if(
            all, [](const FighterPointer& one) { return one->IsTraining() && !one->HasTrainingPointsToCollect(); });
        // Stops before the end iterator is dereferenced. `fighter` then stays null, which is why
        // callers must not carry on after this failure.
        ASSERT_NE(busy, all.end());
        fighter = *busy;
        // The points go onto a copy that is handed over through the setter, so the object the
        // fighter held before remains as it was.
        auto known = std::make_shared<FighterSimpleDTO>(*fighter->fighterSimpleDTO());
        known->UnassignedFighterSkillPoints = 5;
        fighter->SetFighterSimpleDTO(known);
    }
    // Returns the first list whose object has this name. A missing list throws, which ends the
    // test, so no null check is needed; a kept reference is valid only while that list exists.
    ui::ListView& List(const std::string& name) const {
        for (ui::ListView* list : world->FindComponents<ui::ListView>())
            if (list->Object().Name() == name) return *list;
        throw std::runtime_error("There is no list " + name);
    }
    // The code that must be typed before a permanent deletion.
    std::string SecureCode() const {
        // Drops everything but digits, so a label reading "Code: 4 0 7" gives "407". Without such
        // a label the result is empty.
        std::string code;
        for (const ui::Label* label : world->FindComponents<ui::Label>())
            if (label->Object().Name() == "secureLabel")
                std::ranges::copy_if(label->PlainText(), std::back_inserter(code),
                                     [](char c) { return c >= '0' && c <= '9'; });
        return code;
    }
    // Gives the first component of this type, or null if there is none. The tests dereference the
    // result at once, so they must first wait until the page or popup with that component is
    // shown.
    template<class T>
    T* Find() const {
        const auto found = world->FindComponents<T>();
        return found.empty() ? nullptr : found.front();
    }

    // Null until a helper or a test sets it; one test uses that to notice when a fighter has been
    // loaded. After a restart it has to be fetched again by its ID.
    FighterPointer fighter;
};

TEST_F(FightersTest, SkillsAndPlansOfAFighterCanBeChanged) {
    EnterGymAs("veteran");
    OpenFirstFighter();
    Photograph("fighter");

    // Reads what the skills do.
    GoToPage(Screens::Fighter_Skills);
    Photograph("fighter-skills");
    Click("SkillRow");
    WaitUntilShown("elements");
    const ui::ListView& signs = List("elements");
    // Takes the last entry, so the list must not be empty. The expected text is built from that
    // same entry, and the check holds whichever skill comes last.
    signs.RowAt(signs.Count() - 1)->Press();
    world->Run(0.2);
    EXPECT_TRUE(Reads(SkillData(signs.EntryAt<AllSkillsEnum>(signs.Count() - 1), 0).GetDescription()));
    Photograph("skill-explained");
    Press(Key::Escape);
    world->Run(0.5);

    // Clears a skill and distributes its points again.
    const std::int32_t sum = fighter->fighterSimpleDTO()->SumSkills;
    Click("clear");
    world->Run(0.2);
    // Remembered before the clearing, because the first row is expected to hold a different skill
    // afterwards.
    const AllSkillsEnum skill = List("skills").EntryAt<SkillLine>(0).skill;
    Click("SkillRow");
    WaitUntilShown("confirmButton");
    // Delays two requests for a fighter's additional data, so the clearing and the checks after it
    // have to work while those answers are late.
    Pull(R"({"path": "GameRequest/FighterAdditional", "times": 2, "delay": 1000})");
    Click("confirmButton");
    ASSERT_TRUE(StepUntil([&] { return fighter->HasUnassignedSkillpoints(); }));
    // Serves as the lower bound later on: with a sum of 40 before and 34 after the clearing,
    // confirming the points again must lead to more than 34.
    const std::int32_t cleared = fighter->fighterSimpleDTO()->SumSkills;
    EXPECT_LT(cleared, sum);
    WaitUntilShown("okayButton");
    Click("okayButton");
    WaitUntilShown("hint"); // another skill can be cleared
    EXPECT_NE(List("skills").EntryAt<SkillLine>(0).skill, skill) << "nobody pays for it again";
    Pull("{}");
    Click("clear"); // which now ends the choice
    WaitUntilShown("random");
    EXPECT_FALSE(IsShown("hint"));
    Photograph("fighter-points-left");
    Click("more");
    world->Run(0.5);
    EXPECT_TRUE(Reads(SkillData(List("skills").EntryAt<SkillLine>(0).skill, 0).GetDescription()));
    Photograph("fighter-points-move");
    Click("random");
    WaitUntilShown("confirmButton");
    Click("confirmButton");
    world->Run(0.2);
    Photograph("fighter-points");
    // Leaving without confirming leads back to the points.
    GoToPage(Screens::Fighter_History);
    Press(Key::Escape);
    WaitUntilShown("cancelButton");
    Photograph("fighter-points-forgotten");
    // The click on "confirm" further down relies on this way back keeping the points that were
    // handed out but not yet confirmed.
    Click("cancelButton");
    WaitFor(Screens::Fighter_Skills);
    // Simulates newly earned points.
    auto known = std::make_shared<FighterSimpleDTO>(*fighter->fighterSimpleDTO());
    // Puts the known maximum below the current sum, for example 17 for a sum of 34. Whatever the
    // confirmation adds then lies above that maximum, and the level-up steps below can be reached.
    known->MaxSumSkills = cleared / 2;
    fighter->SetFighterSimpleDTO(known);
    Click("confirm");
    ASSERT_TRUE(StepUntil([&] { return fighter->fighterSimpleDTO()->SumSkills > cleared; }));
    WaitUntilShown("okayButton");
    Click("okayButton");
    WaitUntilShown("next");
    Photograph("fighter-points-level-up");
    Click("next");
    world->Run(0.5);

    // Changes the plan, quits immediately and finds the change after a restart.
    GoToPage(Screens::Fighter_Tactics_Tactics);
    Click("aggressive");
    Click("floor");
    world->Run(0.3);
    Photograph("fighter-plan");
    // Reading about a tactic doesn't change it.
    const auto untouched = fighter->GetTactic("Defense");
    TacticsSlider& tactic = *Find<TacticsSlider>();
    tactic.Press();
    world->Run(0.1);
    EXPECT_TRUE(Reads(Storage::GetGrid<TacticGSI>()->Get(static_cast<std::uint8_t>(tactic.Id()))->Description()));
    EXPECT_EQ(fighter->GetTactic("Defense"), untouched);
    // Unused points need a confirmation.
    for (const TacticsSlider* tactic : world->FindComponents<TacticsSlider>()) {
        // Only a slider above zero can free points. With values 0, 3 and 5 the first is skipped,
        // the second drops to 0, and the loop ends with the third untouched. If all were zero, the
        // question awaited below would have no cause.
        auto& slider = *tactic->Object().FindDeepChild("slider")->GetComponent<ui::Slider>();
        if (slider.Value() <= 0) continue;
        slider.SetValue(0);
        break;
    }
    world->Run(1);
    Photograph("fighter-plan-move");
    Press(Key::Escape);
    WaitUntilShown("cancelButton");
    Click("cancelButton");
    world->Run(0.5);
    WaitFor(Screens::Fighter_Tactics_Tactics);
    // Opens a visit to another gym while the plan still has unused points, to check that leaving
    // from there asks as well.
    FollowLink("hollowgrip://gym?userId=20", Screens::Social_GymVisit);
    Click("backButton"); // leads home, which would close the plan too
    WaitUntilShown("cancelButton");
    Click("cancelButton");
    // The ID and a copy of the plan are taken before quitting, since the fighter is looked up anew
    // after the restart.
    const std::int64_t id = fighter->ID();
    const auto plan = fighter->GetTactic("Defense");
    EXPECT_EQ(plan.at(1), 1);
    Application::Get().OnQuit();
    Return();
    fighter = Gym::Current()->GetFighter(id);
    bool loaded = false;
    // The plan is compared only after the additional data has arrived. The flag is cleared before
    // the call, so an answer that comes at once is not lost.
    Gym::LoadSingleAdditionalDTO(fighter, {this, [&] { loaded = true; }});
    ASSERT_TRUE(StepUntil([&] { return loaded; }));
    EXPECT_EQ(fighter->GetTactic("Defense"), plan);
}

TEST_F(FightersTest, ATrainingFighterGetsNoPoints) {
    // Without this wrapper a failed search would let the test go on with a null fighter.
    ASSERT_NO_FATAL_FAILURE(EnterWithPointsInTraining());
    NavigationBundlesHelper::OpenFighterInfoBundleScreens(fighter);
    WaitFor(Screens::Fighter_Information);
    EXPECT_TRUE(Reads(ScriptLocalization::Screens_InterruptActivityButton::finishTraining));
    Photograph("fighter-training");
    GoToPage(Screens::Fighter_Skills);
    WaitUntilShown("more");
    Click("more");
    world->Run(0.5);
    Photograph("fighter-points-refused");
    EXPECT_TRUE(PopupSystem::Instance().IsShowingPopup());
    EXPECT_FALSE(IsShown("confirm")) << "no points were assigned";

    Press(Key::Escape);
    world->Run(0.5);
    // The flag is added with OR so that the training state stays set: a state of 2 and a flag of
    // 16 would give 18. The refusal below must therefore win over the offer to end the training.
    fighter->SetCurrentActivityState(fighter->CurrentActivityState() |
                                     static_cast<std::int32_t>(ActivityStateType::OfficialTournament));
    Click("more");
    world->Run(0.5);
    EXPECT_TRUE(Reads(ScriptLocalization::Screens_Popup::CantAssignResetSkillpoints))
        << "the player need not pay to end the training";
    EXPECT_TRUE(FightManager::IsReady(fighter, FightCategory::QuickFightUnranked))
        << "they can fight without these points";
}

TEST_F(FightersTest, ATrainingEndsBeforePointsAreHandedOutForAFight) {
    ASSERT_NO_FATAL_FAILURE(EnterWithPointsInTraining());
    // More than a query: the refusal also brings up a question, and the rest of the test answers
    // it. The same kind of fighter counts as ready for an unranked quick fight in the test above.
    EXPECT_FALSE(FightManager::IsReady(fighter, FightCategory::QuickFightRanked));
    WaitUntilShown("confirmButton");
    Click("confirmButton");
    world->Run(0.5);
    EXPECT_TRUE(Reads(ScriptLocalization::Screens_Popup::fighters_occupiedTraining));
    Photograph("fighter-points-training");
    Click("confirmButton");
    WaitUntilShown("SkillChangeScreen");
    Press(Key::Escape);
    WaitFor(Screens::Fighter_Skills);
    // Leaving the skill page with Escape does not bring the training back; it ended with the
    // second confirmation.
    EXPECT_FALSE(fighter->IsTraining());
}

TEST_F(FightersTest, TheListShowsWhichFightersAreFree) {
    EnterGymAs("veteran");
    Click("roster");
    WaitFor(Screens::Roster_Index);
    const int all = List("fighters").Count();
    // The three tabs should split the list without overlap: nine fighters might show as 4, 3 and
    // 2, which add up to 9. Each tab must also be shorter than the full list, or a filter that
    // does nothing could go unnoticed.
    int shown = 0;
    for (const std::string tab : {"ready", "training", "resting"}) {
        Click(tab);
        world->Run(0.2);
        shown += List("fighters").Count();
        EXPECT_LT(List("fighters").Count(), all) << tab;
    }
    EXPECT_EQ(shown, all) << "each fighter has one state";
    Click("all");
    world->Run(0.2);
    EXPECT_EQ(List("fighters").Count(), all);
    Photograph("fighters");
}

TEST_F(FightersTest, TalentsCanBeUnlockedAndEquipped) {
    EnterGymAs("veteran");
    OpenFirstFighter();
    Click("common");
    WaitFor(Screens::Talents_TalentsCategoryScreen);
    Click("unlock");
    WaitUntilShown("done");
    Click("back");
    world->Run(0.5);
    EXPECT_FALSE(Reads(ScriptLocalization::Screens_TalentsUnlockScreenScreen::TapToReveal))
        << "the line now describes the talent";
    Click("done");
    world->Run(0.5);
    Photograph("talents");
    ui::ListView& talents = List("talents");
    // Reads the entries afresh at each call, so the same function gives the count before and after
    // a talent is viewed.
    const auto countNew = [&] {
        int count = 0;
        for (int i = 0; i < talents.Count(); ++i)
            count += talents.EntryAt<TalentData>(i).isNew ? 1 : 0;
        return count;
    };
    const int unseen = countNew();
    int next = 0;
    // Finds the first new talent: with old, old, new it stops at index 2. The bound keeps the
    // index on the last row when nothing is new.
    while (next < talents.Count() - 1 && !talents.EntryAt<TalentData>(next).isNew)
        ++next;
    talents.RowAt(next)->Press();
    EXPECT_GT(unseen, 1);
    EXPECT_EQ(countNew(), unseen - 1) << "one more was viewed";
    Click("equip");
    ASSERT_TRUE(StepUntil([&] { return !fighter->Talents().at(TalentType::common).IsEmpty(); }));
    world->Run(0.2);
    const std::string freeChange = ScriptLocalization::Screens_TalentsCategoryScreen::FreeChange;
    EXPECT_FALSE(Reads(freeChange));
    // Repeats the talent that was just equipped and adds only the free change, so the text
    // appearing below can come from nothing else.
    FighterTalentDTO slot;
    slot.FighterId = fighter->ID();
    slot.TalentSlot = static_cast<std::uint8_t>(TalentType::common);
    slot.TalentId = fighter->Talents().at(TalentType::common).TalentID;
    slot.FreeChange = 1;
    fighter->UpdateTalents(slot);
    // Announced after the talents are updated, so that whatever reacts to it finds the free change
    // already set.
    fighter->OnFighterUpdated(*fighter);
    world->Run(0.2);
    EXPECT_TRUE(Reads(freeChange));
    Photograph("talents-free");
    Press(Key::Escape);
    WaitFor(Screens::Fighter_Information);
    EXPECT_TRUE(IsShown("freeChange"));
    Photograph("fighter-free-change");

    Click("rare");
    WaitFor(Screens::Talents_TalentsCategoryScreen);
    EXPECT_EQ(List("talents").EntryAt<TalentData>(0).Type, TalentType::rare);
    EXPECT_TRUE(Reads(fighter->GetFullName())) << "the page says whose talents it shows";

    // A task that counts equipped talents needs a fighter with an empty slot.
    constexpr std::int16_t equipTwo = 602;
    // Reuses the slot from above and replaces only the fighter's ID, so each owned fighter gets
    // the same common talent and none keeps that slot empty.
    for (const FighterPointer& one : Gym::Current()->OwnedFighters()) {
        slot.FighterId = one->ID();
        one->UpdateTalents(slot);
    }
    NavigationQuestsGuideHelper::SetupQuestGuide(
        UserQuest({.QuestStatus = QuestStatus::InProgress, .StorageQuestId = equipTwo}));
    ASSERT_TRUE(StepUntil([] { return PopupSystem::Instance().CurrentOpenPopup() != nullptr; }));
    Photograph("talents-all-taken");
}

TEST_F(FightersTest, StaminaCanBeBought) {
    EnterGymAs("veteran");
    OpenFirstFighter();
    const std::int32_t before = fighter->Stamina();
    // The search is limited to the stamina bar, as the button's name alone does not say which bar
    // it belongs to.
    ClickWithin("staminaBar", "actionButton");
    WaitUntilShown("buy");
    Photograph("refill");
    Click("buy");
    ASSERT_TRUE(StepUntil([&] { return fighter->Stamina() > before; }));
    world->Run(1.5);
    EXPECT_TRUE(IsShown("gained"));
    Photograph("refill-gained");
}

TEST_F(FightersTest, AFighterIsReleasedAfterTheCodeIsTyped) {
    EnterGymAs("veteran");
    OpenFirstFighter();
    const std::int64_t id = fighter->ID();
    // Goes from the fighter's page to the code popup and submits a code. The second attempt does
    // not need it, because the popup is shown again after the refusal.
    const auto type = [&](const std::string& code) {
        Click("release");
        world->Run(0.5);
        if (IsShown("confirmButton")) Click("confirmButton"); // asks again if the fighter has cards or is in an event
        WaitUntilShown("yes");
        Find<ui::TextInput>()->SetValue(code);
        Click("yes");
    };
    type("0000");
    WaitUntilShown("okayButton");
    Click("okayButton");
    WaitUntilShown("yes");
    EXPECT_TRUE(Gym::Current()->GetFighter(id));
    // The code is read from the popup now open, not kept from the first attempt, so it need not be
    // the same both times.
    Find<ui::TextInput>()->SetValue(SecureCode());
    Click("yes");
    ASSERT_TRUE(StepUntil([&] { return !Gym::Current()->GetFighter(id); }));
    WaitFor(Screens::Roster_Index);
    // The login must therefore start with nine fighters; a change to its test data has to change
    // this number too.
    EXPECT_EQ(Find<ui::ListView>()->Count(), 8);
}

TEST_F(FightersTest, AFighterMovesToAnotherWeightClass) {
    EnterGymAs("veteran");
    Click("roster");
    WaitFor(Screens::Roster_Index);
    Click("weightClasses");
    WaitFor(Screens::SwitchFighterWeightClass_ViewFightersInWeightClassScreen);
    // The server fails once; the list must stay usable.
    Pull(R"({"path": "/SwitchWeightClass", "times": 1, "status": 500})");
    // The first row is a weight class that a fighter may leave.
    const FighterPointer moved = List("fighters").EntryAt<WeightClassLine>(0).fighter;
    const std::uint8_t from = moved->WeightclassID();
    List("fighters").RowAt(0)->Press();
    WaitFor(Screens::SwitchFighterWeightClass_WeightClassToSwitchToScreen);
    Photograph("weight-class");
    // Success and failure both end with "okayButton", so the same steps serve both attempts and
    // only the weight class tells them apart. The code is read after "yes" appears, when its label
    // is there.
    const auto move = [&] {
        List("classes").RowAt(0)->Press();
        WaitUntilShown("yes");
        Find<ui::TextInput>()->SetValue(SecureCode());
        world->Run(0.4);
        Click("yes");
        WaitUntilShown("okayButton");
        Click("okayButton");
        world->Run(0.5);
    };
    // This attempt uses up the one failing answer, so the fighter must stay in the old class. The
    // next attempt starts from the same page and must succeed.
    move();
    EXPECT_EQ(moved->WeightclassID(), from);
    move();
    EXPECT_NE(moved->WeightclassID(), from);
    WaitFor(Screens::SwitchFighterWeightClass_ViewFightersInWeightClassScreen);
}

TEST_F(FightersTest, ARivalsDetailsAreHidden) {
    EnterGymAs("veteran");
    std::int64_t rival = 0;
    const auto first = [&](const FightHistoryResponse& response) {
        const FightHistoryDTO& fight = *response.Fights.front();
        // Picks the side that is not in the player's gym: if red is 12 and owned, and blue is 40,
        // the rival is 40. The response must hold at least one fight.
        rival = Gym::Current()->GetFighter(fight.RedId) ? fight.BlueId : fight.RedId;
    };
    Ask(Operations::FightHistoryOp, {.TakeCount = 1}, {.answered = {this, first}});
    ASSERT_TRUE(StepUntil([&] { return rival != 0; }));
    // `fighter` is still null here, and the wait below uses that to tell when the rival has
    // arrived.
    Gym::BatchLoadFightersSimpleData({rival}, {this, [&](const Gym::Fighters& loaded) { fighter = loaded.front(); }});
    ASSERT_TRUE(StepUntil([&] { return fighter != nullptr; }));
    NavigationBundlesHelper::OpenOpponentInfoLimited(fighter, FightCategory::QuickFightRanked, true);
    WaitFor(Screens::Fighter_Information);
    EXPECT_FALSE(IsShown("release"));
    const SceneObject* const talent = world->FindComponents<FighterInfoSlot>().front()->Object().Find("icon");
    // The first slot must show the "Help" sprite in place of a talent's icon.
    EXPECT_EQ(talent->GetComponent<ui::Sprite>()->GetSpriteName(), "Help");
    EXPECT_EQ(ScreensManager::Instance().CurrentBundle()->AllScreens().size(), 2U) << "skills and plan are hidden";
    Photograph("fighter-rival");
}

TEST_F(FightersTest, ANewLevelIsCelebrated) {
    EnterGymAs("veteran");
    fighter = Gym::Current()->OwnedFighters().front();
    PopupSystem::Instance().Show(Popups::LevelUpPopup, fighter);
    // Waits for at least five entries, since the list may still be filling. The list itself has to
    // exist at the first check, because List throws when it is missing.
    ASSERT_TRUE(StepUntil([&] { return List("brings").Count() >= 5; }));
    world->Run(1);
    // Formatted in the same way as the game's numbers, so separators in a large value do not break
    // the comparison.
    EXPECT_TRUE(Reads(GlobalizationServiceFormatter::NumberToString(fighter->fighterSimpleDTO()->MaxHealth)))
        << "the popup shows the new health";
    Photograph("level-up");
    // Compares the rows that exist with the entries behind them; fewer rows than entries would
    // mean that some are out of view.
    EXPECT_EQ(std::ssize(List("brings").Rows()), List("brings").Count()) << "no scrolling is needed";
    EXPECT_FALSE(Reads("Mental abilities")) << "mental training is complete";
    Press(Key::Enter);
    world->Run(0.5);
    EXPECT_FALSE(IsShown("occasion"));
}

}
}
