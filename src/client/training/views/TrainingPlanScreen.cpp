/*
 * Leads from a fighter to a started training: it takes or makes a plan, loads the fighter, settles
 * on a skill and then starts or explains what prevents it. The shared state is the session behind
 * Plan(); handlers change it and call ShowPlan, which draws everything from it. RefreshScreen
 * loads the fighter, HandleFighterLoaded completes the plan, and OnStartTraining checks it before
 * TrainingController gets it. showsBaseStats holds the visible kind of skill, and hasStarted stops
 * redrawing after the start. ShowPlan and HandleObstacle are virtual, so calls from here reach the
 * derived screen too.
 */
#include "client/training/views/TrainingPlanScreen.h"

#include "base/ui/Ink.h"
#include "base/ui/TweenAlpha.h"
#include "client/events/GameEventController.h"
#include "client/fighters/FighterHooks.h"
#include "client/fighters/Screens.h"
#include "client/fighters/SkillExplained.h"
#include "client/fighters/StaminaRefill.h"
#include "client/fighters/widgets/SkillsProgressBar.h"
#include "client/foundation/FirstSteps.h"
#include "client/foundation/Service.h"
#include "client/gym/Gym.h"
#include "client/gym/Screens.h"
#include "client/hub/HubHooks.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/DisplayTexts.h"
#include "client/player/UserController.h"
#include "client/player/UserUnlocks.h"
#include "client/quests/FeaturesTutorialController.h"
#include "client/quests/ManagerJourneyController.h"
#include "client/quests/NavigationQuestMessageID.h"
#include "client/quests/NavigationQuestsManager.h"
#include "client/quests/OnboardingQuests.h"
#include "client/quests/QuestHighlightHelper.h"
#include "client/screens/IDialogueService.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreenElementsHelper.h"
#include "client/screens/ScreensManager.h"
#include "client/training/Screens.h"
#include "client/training/Trainings.h"
#include "client/widgets/UIstandardColors.h"
#include "shared/data/Storage.h"
#include "shared/rules/TrainingHelper.h"
#include "shared/tables/CustomRecruitSkillsPresetsGSI.h"
#include "texts/Common.h"
#include "texts/Fighters.h"
#include "texts/Popups.h"
#include "texts/Training.h"
#include "texts/Tutorial.h"

#include <algorithm>
#include <utility>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

using Lessons = FeaturesTutorialController;

constexpr int AllTimeUnits = 5;

std::string PlanNumber(std::int32_t value) {
    return GlobalizationServiceFormatter::NumberToString(value);
}

bool HasBaseStats() {
    return UserController::UserUnlocks().IsUnlocked(Unlocks::BaseSkills);
}

// The trainer leads a new player through the first training.
bool IsFirstTraining() {
    const UserQuestPointer step =
        IsOnboardingRunning() ? OnboardingQuests::GetOnboardingQuestDataInProgress() : nullptr;
    return step && step->ActionCode() == QuestAction::TrainFighter;
}

bool IsTeachingBaseStats() {
    return Lessons::IsFeatureOnStep(Unlocks::BaseSkills, Lessons::TrainsBaseStats);
}

// Unlocked by the story, or earlier by the VIP level.
bool CanPlanInARow() {
    return UserController::UserUnlocks().IsUnlocked(Unlocks::StreamlineTraining) ||
           VipRewardValue(VipRewardType::TrainingQueue) > 0;
}

void ShowSkillBar(ui::DualProgressBar& bar, const TrainingSkill& skill, std::int32_t added) {
    constexpr float smallestVisibleGain = 0.03F;
    // A skill without a cap would divide by zero, so the cap counts as at least 1.
    const auto part = [&](std::int32_t points) {
        return static_cast<float>(points) / static_cast<float>(std::max(skill.MaxCap(), 1));
    };
    const std::int32_t points = skill.CurrentSkillPoints();
    bar.SetValue(part(points));
    // Small gains are widened so that they can be seen. With a cap of 200 and 100 points, a gain
    // of 2 would end at 0.51 but is drawn to 0.53, while a gain of 20 ends at its true 0.6.
    // Without a gain the extra part is 0.
    bar.SetExtraValue(added > 0 ? std::max(part(points) + smallestVisibleGain, part(points + added)) : 0);
    SkillsProgressBar::ShowKind(bar, static_cast<AllSkillsEnum>(skill.SkillID()), skill.HasReachedMaxCap());
}

}

DESCRIBE(TrainingPlanScreen, VekScreen) {
    FIELDS(content, work, fighter, skills, skillsSpark);
    OPTIONAL_FIELDS(baseStats);
    FIELDS(baseStatsLock);
    OPTIONAL_FIELDS(fightSkillsTab, baseStatsTab, baseStatsDot, skillBar, cost, staminaCost);
    FIELDS(skillName, before, gain, after, limit, infoText, helpers, queue, queueLength, less, more, time, start,
           startSpark, mode, equipmentModule, trainerModule);
    HANDLERS(OnStartTraining, OnSwitchFighter, OnRefillStamina, IncreaseTrainingLength, DecreaseTrainingLength,
             SwitchTrainingLength, ShowSkillHelp, ShowFightSkills, ShowBaseStats, SwitchMode);
}

FILL_HOOK(OpenTrainings, [] { TrainingController::OpenTrainingScreen(); });

// Opening and closing

void TrainingPlanScreen::SetSubject(const tolvex::Subject& given) {
    // A visit brings its own session. Any other subject gets a new plan for the first owned
    // fighter; with no fighters the plan stays without one, and RefreshScreen goes back.
    if (const auto visit = given.As<std::optional<TrainingVisit>>()) return ScreenOf::SetSubject(*visit);
    const auto plan = std::make_shared<TrainingSession>();
    const auto fighters = Gym::Current()->OwnedFighters();
    if (!fighters.empty()) plan->ChooseFighter(fighters.front()->ID());
    ScreenOf::SetSubject(TrainingVisit{.session = plan});
}

void TrainingPlanScreen::Init() {
    ScreenOf::Init();
    isUpToDate = Subject().keepsPlan;
    TrainingController::SetLastOpenedTrainingScreenMode(Mode());
    mode->SetActive(!IsOnboardingRunning()); // the tutorial talks about the controls of this mode
    // The training that blocked this one may have ended, or an event that changes the points may have begun or ended.
    const auto changed = [this](const auto&) {
        // The events can also come while the screen is covered, after the start, or before the
        // fighter has been loaded and the skills are known. Drawing would be of no use then.
        if (IsOpen() && !hasStarted && !Plan().AllSkills().empty()) ShowPlan();
    };
    Trainings::OnFinished() += {this, changed};
    GameEventController::Instance().OnGameEventsUpdated += {this, changed};
    skills->OnPressed += {this, &TrainingPlanScreen::ChooseSkill};
    if (baseStats) baseStats->OnPressed += {this, &TrainingPlanScreen::ChooseSkill};
    baseStatsLock->SetText(TrainingController::WhenBaseStatsOpen());
    // Buying, hiring or placing changes what is available, so the plan itself must be refreshed.
    // Choosing another entry below changes the plan directly and needs just a redraw.
    for (const auto& module : {equipmentModule, trainerModule})
        module->OnChanged += {this, &TrainingPlanScreen::RefreshPlan};
    equipmentModule->OnChosen += {this, [this](std::int16_t id) {
                                      Plan().ChooseEquipment(id);
                                      ShowPlan();
                                  }};
    trainerModule->OnChosen += {this, [this](std::int16_t id) {
                                    Plan().ChooseTrainer(id);
                                    ShowPlan();
                                }};
}

void TrainingPlanScreen::RefreshScreen() {
    ChangeCrossPanelTitle(Screens_TrainingScreen::Title, Balance::IsShown);
    const FighterPointer trained = Plan().ChosenFighter();
    // Both checks come before loading: without a fighter there is nothing to plan, and a fighter
    // in training can't start another one.
    if (!trained) return OnBack();                              // the fighter has left the gym
    if (Trainings::Find(trained->ID())) return HandleStarted(); // only its response was lost
    // Also resets hasStarted, so Frame and the event handlers work again.
    SetContentVisible(true);
    // The callback owns the cover, which therefore stays until the loading has ended.
    GymFighters::LoadSingleAdditionalDTO(trained, {this, [this, cover = CoverScreen()] { HandleFighterLoaded(); }},
                                         {this, &TrainingPlanScreen::CloseAfterError});
}

void TrainingPlanScreen::HandleFighterLoaded() {
    TrainingSession& plan = Plan();
    // Read before Refresh, which fills the skills; afterwards a new plan could not be told from
    // one that is being continued.
    const bool isNew = plan.AllSkills().empty();
    const std::int32_t often = plan.TrainingMultiplier;
    // A plan taken over from the other mode is already current, so its first refresh is skipped.
    // The flag is cleared by this, and later visits to the same screen refresh again.
    if (!std::exchange(isUpToDate, false)) plan.Refresh();
    // Restores the number of trainings from before the refresh, but within what is possible now: 5
    // becomes 3 if only 3 can be done.
    plan.TrainingMultiplier = std::min(often, plan.CalculateMaxTrainingMultiplier());
    // In the first training the player has to press the skill, so none is chosen for him.
    // Otherwise a new plan, or one without a skill, gets a suggestion, and an existing choice is
    // kept.
    if (SkillToPress())
        ShowPlan();
    else if (isNew || !plan.ChosenSkill())
        ChooseSuggestedSkill();
    else
        ShowKindOfSkill();
    TeachBaseStats();
    // Read after TeachBaseStats, which may have chosen another skill and so changed the obstacle.
    const TrainingSessionValidity validity = plan.Validity();
    if (Subject().showsObstacle && validity != TrainingSessionValidity::Valid) HandleObstacle(validity);
}

void TrainingPlanScreen::ChooseSuggestedSkill() {
    TrainingSession& plan = Plan();
    const bool mayTrainToFight = !plan.ChosenFighter()->IsMaxLevelBySkillPoints();
    // A quest may have sent the player to train base stats.
    const bool isAboutBody =
        QuestHighlightHelper::Instance().IsHighlightActive(QuestAction::HaveXPointsInAllBaseStatsOnXFighters);
    const auto fightSkill = mayTrainToFight ? plan.GetSuggestedSkillIDToTrain(false) : std::nullopt;
    const auto baseStat = plan.GetSuggestedSkillIDToTrain(true);
    // A fight skill is preferred unless the quest asks for base stats and one can be suggested. If
    // the fighter is at the highest level, fightSkill is empty and the base stat is taken, which
    // can be empty as well.
    plan.ChooseSkill(fightSkill && !(isAboutBody && baseStat) ? fightSkill : baseStat);
    ShowKindOfSkill();
}

void TrainingPlanScreen::ShowKindOfSkill() {
    // The visible kind must follow the chosen skill, or its row could be missing from the list
    // shown.
    showsBaseStats = Plan().ChosenSkill() && Plan().ChosenSkill()->IsBaseStat();
    ShowPlan();
}

void TrainingPlanScreen::RefreshPlan() {
    Plan().Refresh();
    ShowPlan();
    // The lesson need not lead to a machine that was bought here, nor give another one.
    const Gym& gym = *Gym::Current();
    // Having both the given trainer and the given machine means that the purchases of the lesson
    // are done, whichever way they came.
    if (gym.HiredTrainers().Contains(Lessons::GivenTrainer) && gym.PairedItems().Contains(Lessons::GivenMachine))
        Lessons::ProceedToStepOnFeature(Unlocks::BaseSkills, Lessons::LeavesShop);
}

void TrainingPlanScreen::SwitchMode() {
    const VekScreen_Type other = Mode() == TrainingScreenMode::Simple ? Screens::Training_TrainingScreen
                                                                      : Screens::Training_SimpleTrainingScreen;
    // Read before the other screen opens, because it is needed afterwards to remove this one from
    // the stack.
    const VekScreen_Type own = ScreenType();
    // The other mode replaces this one and keeps the plan.
    const TrainingVisit visit{
        .session = Subject().session, .isForOneFighter = Subject().isForOneFighter, .keepsPlan = true};
    // If the other mode can't be opened, this screen stays; removing it first would leave the
    // player without either.
    if (ScreensManager::Instance().Open(other, visit)) ScreensManager::Instance().RemoveScreenFromStack(own);
}

// The plan stays until the player has chosen somebody else.
void TrainingPlanScreen::OnSwitchFighter() {
    TrainingController::OpenFighterChoice({this, &TrainingPlanScreen::ChangeFighter});
}

void TrainingPlanScreen::ChangeFighter(std::int64_t fighterId) {
    const FighterPointer before = Plan().ChosenFighter(); // null if another device has released the fighter
    // Choosing the same fighter again is skipped, so the plan made for him survives the visit to
    // the list.
    if (!before || before->ID() != fighterId) Plan().ChooseFighter(fighterId);
    ScreensManager::Instance().ReturnToBundle(*BundleScreens());
}

void TrainingPlanScreen::OnRefillStamina() {
    PopupSystem::Instance().Show(Popups::RefillStaminaPopup, StaminaRefill{Plan().ChosenFighter()});
}

// Planning

void TrainingPlanScreen::ChooseSkill(ui::ListRow& row) {
    const auto skill = static_cast<std::uint8_t>(row.Id());
    // Choosing it again would discard the chosen machine, trainer and number of trainings.
    if (Plan().ChosenSkill() && Plan().ChosenSkill()->SkillID() == skill) return;
    // Asked before the choice and kept, since it also decides whether the start has to be
    // explained below. In the first training, presses on other skills have no effect.
    const auto first = FirstSkill();
    if (first && skill != *first) return;
    Plan().ChooseSkill(skill);
    ShowPlan();
    if (first) ExplainStart();
}

// Switches between fight skills and base stats, and chooses the suggested skill of that kind.
void TrainingPlanScreen::ShowSkillsOfBody(bool baseStats) {
    // Pressing the tab that is already open must not replace the chosen skill by the suggested
    // one.
    if (showsBaseStats == baseStats) return;
    showsBaseStats = baseStats;
    // The suggestion may be empty, and then the plan has no skill until the player chooses one.
    Plan().ChooseSkill(Plan().GetSuggestedSkillIDToTrain(baseStats));
    ShowPlan();
}

void TrainingPlanScreen::IncreaseTrainingLength() {
    // While queues are locked, the button stays pressable and names the chapter that opens them
    // instead of changing the plan.
    if (!CanPlanInARow())
        return PopupSystem::Instance().ShowMessagePopup(Screens_TrainingScreen::ShowTrainingQueueInfoOnMJChapter(
            PlanNumber(ManagerJourneyController::GetChapterNumberToUnlock(Unlocks::StreamlineTraining).value_or(0))));
    // Clamped, because the maximum may have dropped since the button was last drawn.
    Plan().TrainingMultiplier = std::min(Plan().TrainingMultiplier + 1, Plan().CalculateMaxTrainingMultiplier());
    ShowPlan();
}

void TrainingPlanScreen::DecreaseTrainingLength() {
    Plan().TrainingMultiplier = std::max(Plan().TrainingMultiplier - 1, 1);
    ShowPlan();
}

// Switches between the longest queue and a single training.
void TrainingPlanScreen::SwitchTrainingLength() {
    // Borrows the message about the lock from IncreaseTrainingLength, which returns before it
    // changes anything.
    if (!CanPlanInARow()) return IncreaseTrainingLength();
    const std::int32_t most = Plan().CalculateMaxTrainingMultiplier();
    // With a maximum of 5, both 1 and 3 go to 5, and 5 goes back to 1.
    Plan().TrainingMultiplier = Plan().TrainingMultiplier < most ? most : 1;
    ShowPlan();
}

// Explains all skills one by one, starting with the chosen one.
void TrainingPlanScreen::ShowSkillHelp() {
    SkillExplained explained{.fighter = Plan().ChosenFighter()};
    for (const TrainingSkill& skill : Plan().AllSkills())
        if (!skill.IsBaseStat() || HasBaseStats()) explained.all.push_back(static_cast<AllSkillsEnum>(skill.SkillID()));
    // Nothing is loaded yet; front() below needs at least one entry.
    if (explained.all.empty()) return;
    const TrainingSkill* const chosen = Plan().ChosenSkill();
    explained.skill = chosen ? static_cast<AllSkillsEnum>(chosen->SkillID()) : explained.all.front();
    PopupSystem::Instance().Show(Popups::SkillsExplanationPopup, std::move(explained));
}

// Stamina recovers while the screen is open.
void TrainingPlanScreen::Frame() {
    if (!IsOpen() || hasStarted) return;
    const FighterPointer trained = Plan().ChosenFighter();
    if (!trained) return OnBack(); // has just left the gym, on another device
    // Compares with the stamina on display, so the whole plan is redrawn after a change and not on
    // each frame.
    if (!Plan().AllSkills().empty() && trained->Stamina() != fighter->ShownStamina()) ShowPlan();
}

// Display

void TrainingPlanScreen::ShowPlan() {
    const TrainingSession& plan = Plan();
    // The fighter can disappear between two calls; Frame or RefreshScreen then leaves the screen.
    if (!plan.ChosenFighter()) return;
    ShowSkills();
    ShowGain();
    fighter->Show(plan);
    ShowQueue();
    ShowCost();
    const TrainingSkill* const skill = plan.ChosenSkill();
    // Start stays pressable despite other obstacles, because pressing it is how the player learns
    // about them through HandleObstacle. The spark is stricter and appears just for a valid plan.
    start->SetInteractable(!IsBodyShut());
    startSpark->SetActive(!IsBodyShut() && plan.Validity() == TrainingSessionValidity::Valid);
    helpers->SetActive(skill && !plan.ProblemOfFighterAndSkill()); // they would cost money, but not help
    if (skill) {
        equipmentModule->Show(plan.ChosenEquipment(), *skill);
        trainerModule->Show(plan.ChosenTrainer(), *skill);
        // Without a machine in the plan, the picture of the work is left as it was.
        if (plan.ChosenEquipment())
            work->ShowTraining(plan.ChosenFighter(), plan.ChosenEquipment()->StorageID(), skill->SkillID());
        LightObstacle(*equipmentModule, *trainerModule);
    } else if (const auto first = SkillToPress()) { // the fighter is ready for it
        const auto next = std::ranges::find(plan.AllSkills(), *first, &TrainingSkill::SkillID);
        const auto machines = TrainingEquipment::OwnedFor(*next);
        if (!machines.empty()) work->ShowTraining(plan.ChosenFighter(), machines.front().StorageID(), *first);
    }
    // Must come last, since it looks at whether ShowQueue has made the queue visible.
    TeachQueue();
}

void TrainingPlanScreen::LightObstacle(TrainingComponentModule& equipment, TrainingComponentModule& trainer) const {
    // At most one of the two is highlighted, and the machine goes first: if both have a problem,
    // the trainer gets his turn once the machine is settled. HasProblem is set by the modules'
    // Show, so they must be filled before this call.
    const bool isTheirTurn = Plan().Phase() == TrainingSessionPhase::SelectEquipmentAndTrainer;
    equipment.SetIsNext(isTheirTurn && equipment.HasProblem());
    trainer.SetIsNext(isTheirTurn && !equipment.HasProblem() && trainer.HasProblem());
}

bool TrainingPlanScreen::IsBodyShut() const {
    // The player may look at the tab of the base stats before they are unlocked; there the lock
    // text takes the place of the plan.
    return showsBaseStats && !HasBaseStats();
}

// One mode has tabs for the two kinds of skills; the other shows both.
void TrainingPlanScreen::ShowSkills() {
    std::vector<TrainingSkill> fight, body;
    for (const TrainingSkill& skill : Plan().AllSkills())
        (skill.IsBaseStat() ? body : fight).push_back(skill);
    if (!HasBaseStats()) body.clear();
    // With a separate list for base stats, the main list keeps the fight skills whatever kind is
    // chosen.
    const bool showsBody = showsBaseStats && !baseStats;
    // 0 stands for no chosen skill.
    const std::uint8_t chosen = Plan().ChosenSkill() ? Plan().ChosenSkill()->SkillID() : 0;
    // Having this list is what tells the two layouts apart; the tabs and the dot are used just in
    // the layout without it.
    if (baseStats) {
        baseStats->Show(std::move(body));
        baseStats->Choose(chosen);
    } else {
        fightSkillsTab->SetValueSilently(!showsBaseStats);
        baseStatsTab->SetValueSilently(showsBaseStats);
        baseStatsTab->interactable = !IsOnboardingRunning();
        baseStatsTab->GetComponent<ui::Widget>()->SetDimming(IsOnboardingRunning() ? 0.5F : 1);
        // The dot means that some base stat can still grow. While they are locked, body is empty,
        // all_of is true for an empty list, and the dot stays off.
        baseStatsDot->SetActive(!std::ranges::all_of(body, &TrainingSkill::HasReachedMaxCap));
    }
    baseStatsLock->Object().SetActive(baseStats ? !HasBaseStats() : IsBodyShut());
    // In the layout with two lists, body has been moved away by now, but showsBody is false there,
    // so fight is taken.
    skills->Show(std::move(showsBody ? body : fight));
    skills->Choose(chosen);
    skillsSpark->SetActive(Plan().Phase() == TrainingSessionPhase::SelectSkill && !IsBodyShut());
}

void TrainingPlanScreen::ShowGain() {
    const TrainingSkill* const skill = Plan().ChosenSkill();
    const std::int32_t added = Plan().GetSkillpointsAdded();
    // Without a skill the numbers fall back to 0 and the texts to empty ones, so nothing of an
    // earlier skill remains.
    const std::int32_t points = skill ? skill->CurrentSkillPoints() : 0;
    skillName->SetText(skill ? skill->Name() : std::string());
    std::string now = skill ? PlanNumber(points) : std::string();
    // Says openly that the plan adds nothing, instead of showing the bare number. Behind the lock
    // this would mislead, so it is left out.
    if (skill && added == 0 && !IsBodyShut())
        now += " " + Screens_SimpleTrainingScreen::NothingAddedFormatting(Util::ForLabel(ui::Ink::Named("bad")));
    before->SetText(now);
    gain->SetActive(added > 0);
    after->SetText(PlanNumber(points + added));
    limit->Object().SetActive(skill && (skill->IsBaseStat() || skillBar));
    if (skill) limit->SetText(Screens_SimpleTraining::TotalPointsFormatting(PlanNumber(skill->MaxCap())));
    if (skillBar) {
        skillBar->Object().SetActive(skill != nullptr);
        if (skill) ShowSkillBar(*skillBar, *skill, added);
    }
    const TrainingSessionValidity validity = Plan().Validity();
    // Not having chosen a skill yet is a normal step and keeps the quiet colour; other invalid
    // states are shown as bad.
    const bool isProblem =
        validity != TrainingSessionValidity::Valid && validity != TrainingSessionValidity::MissingSkill;
    infoText->SetText(IsBodyShut() ? std::string() : TrainingController::GetTrainingScreenInfoText(Plan()));
    infoText->SetColor(ui::Ink::Named(isProblem ? "bad" : "secondary"));
}

void TrainingPlanScreen::ShowQueue() {
    const std::int32_t often = Plan().TrainingMultiplier;
    const std::int32_t most = Plan().CalculateMaxTrainingMultiplier();
    const bool isOpen = CanPlanInARow();
    // Before it unlocks, a tap tells when it will.
    const bool willOpen = ManagerJourneyController::GetChapterNumberToUnlock(Unlocks::StreamlineTraining).has_value();
    // Hidden if the queue is locked and no chapter would open it, and also while no skill is
    // chosen.
    queue->Object().SetActive((isOpen || willOpen) && Plan().ChosenSkill());
    queueLength->SetText(isOpen ? Game_Common::Unit1OutOfUnit2(PlanNumber(often), PlanNumber(most)) : PlanNumber(1));
    less->Object().SetActive(isOpen);
    // One training is the minimum, the same bound that DecreaseTrainingLength keeps.
    less->SetInteractable(often > 1);
    // While locked, the button must accept taps to show its message. When unlocked it stops at the
    // limit: with a maximum of 4 it works at 3 and is off at 4.
    more->SetInteractable(!isOpen || often < most);
}

void TrainingPlanScreen::ShowCost() {
    const TrainingSessionValidity validity = Plan().Validity();
    const bool isTired = validity == TrainingSessionValidity::LowStamina;
    const bool isValid = validity == TrainingSessionValidity::Valid;
    const std::int32_t seconds = Plan().GetTimeCostInSeconds();
    // The advanced mode shows the time even with an obstacle, as long as there is one to show; the
    // simple mode waits for a valid plan.
    const bool hasTime = seconds > 0 && (isValid || Mode() == TrainingScreenMode::Advanced);
    time->SetText(hasTime ? Util::IntToTimeString(seconds, AllTimeUnits) : std::string());
    if (!cost) return;
    // Missing stamina is the one obstacle for which the cost still matters, so it is shown in red
    // then and hidden for the others.
    cost->SetActive(isValid || isTired);
    staminaCost->SetText(PlanNumber(Plan().GetStaminaCost()));
    staminaCost->SetColor(isTired ? UIstandardColors::SubtractRed() : ui::Ink::Named("onAccent"));
}

// Tutorials

void TrainingPlanScreen::TeachBaseStats() {
    if (!IsTeachingBaseStats()) return;
    // The player has just received a machine for it.
    Plan().ChooseSkill(static_cast<std::uint8_t>(AllSkillsEnum::Strength));
    // Brings the list with the new choice into view, which has to happen before that list is faded
    // in and highlighted.
    ShowKindOfSkill();
    ui::ListView& list = baseStats ? *baseStats : *skills;
    // The list starts invisible and fades in, which draws the eye to it.
    list.SetAlpha(0);
    ui::TweenAlpha::Begin(list.Object(), 1, 1);
    const Ref<TutorialHighlight> light = ScreenElementsHelper::GetWidgetHighlight(
        list, {.widthOffset = 20, .heightOffset = 20, .highlightColor = HighlightColor::Orange});
    const Delegate<> read(this, [this, light] {
        if (light) light->Object().Destroy();
        Lessons::MarkFeatureTutorialAsSeen(Unlocks::BaseSkills);
        // TeachQueue does nothing while this lesson is running, so it is tried again once the
        // message has been read.
        TeachQueue();
    });
    Service::Get<IDialogueService>().Show({.text = Tutorial_Unlocks_BaseSkills::Message_8,
                                           .position = DialogueData::GetPosition(DialoguePosition::Bottom),
                                           .avatar = DialogueAvatar::Player,
                                           .blockOtherActions = true,
                                           .isConfirmBtnActive = true,
                                           .canHideOnTap = false},
                                          read);
}

// The skill of the first training is the best one of the fighter's origin, which the machine and the trainer from the
// first steps improve. Later trainings have none.
std::optional<std::uint8_t> TrainingPlanScreen::FirstSkill() const {
    if (!IsFirstTraining() || !Plan().ChosenFighter()) return std::nullopt;
    const auto origin = Storage::GetGrid<CustomRecruitSkillsPresetsGSI>()->Get(
        static_cast<std::uint8_t>(Plan().ChosenFighter()->RecruitBackground()));
    // A best skill that is already at its cap would block the first training, so the fighter's
    // suggested fight skill is used instead. The same happens if the table has no entry for the
    // origin.
    for (const TrainingSkill& skill : Plan().AllSkills())
        if (origin && skill.SkillID() == origin->BestSkill() && !skill.HasReachedMaxCap()) return skill.SkillID();
    return Plan().GetSuggestedSkillIDToTrain(false);
}

std::optional<std::uint8_t> TrainingPlanScreen::SkillToPress() const {
    // Empty as soon as a skill is chosen, which is how the guidance moves on from the skill to the
    // start button.
    return Plan().ChosenSkill() ? std::nullopt : FirstSkill();
}

// During the first training, the skill comes before the start button.
void TrainingPlanScreen::ShowNavigation(const NavigationStep& step) {
    const auto first = SkillToPress();
    if (!first) return ScreenOf::ShowNavigation(step);
    // The usual gating is lifted first, since the highlight now belongs to a row of the list and
    // not to the target of the step.
    DisableGatingElements();
    for (const ui::ListRow* row : skills->Object().GetComponentsInChildren<ui::ListRow>())
        if (row->Id() == *first) AddNavigationHighlight(*row->GetComponent<ui::Widget>(), {.zoomEffect = false});
}

void TrainingPlanScreen::ExplainStart() {
    using enum NavigationQuestMessageID;
    const auto say = [](NavigationQuestMessageID line, const Delegate<>& then = {}) {
        NavigationQuestsManager::Instance().ShowNavigationMessage(
            static_cast<std::int32_t>(line), DialogueAvatar::Trainer, DialoguePosition::TopLeft, true, then);
    };
    // The second message is given as the continuation of the first, so they don't appear together.
    say(automatic_selection_for_training, {this, [say] { say(limited_stamina_training_fighter); }});
}

// Starts when there is a plan that can be repeated; only one tutorial runs at a time.
void TrainingPlanScreen::TeachQueue() {
    // A queueLight that is set means the tutorial is already on screen; ShowPlan calls this on
    // each redraw and would otherwise stack highlights and dialogues.
    if (IsTeachingBaseStats() || queueLight || !queue->Object().ActiveSelf() ||
        Plan().Validity() != TrainingSessionValidity::Valid ||
        !Lessons::ShouldShowFeatureTutorial(Unlocks::StreamlineTraining))
        return;
    queueLight = ScreenElementsHelper::GetWidgetHighlight(
        *queue, {.widthOffset = 20, .heightOffset = 20, .zoomEffect = false, .highlightColor = HighlightColor::Orange});
    const Delegate<> read(this, [this] {
        if (queueLight) queueLight->Object().Destroy();
        Lessons::MarkFeatureTutorialAsSeen(Unlocks::StreamlineTraining);
    });
    // Names the longest queue that the player's VIP reward allows, not the one possible with the
    // fighter's present stamina.
    const std::int32_t longest = TrainingHelper::LongestQueue(VipRewardValue(VipRewardType::TrainingQueueCapacity));
    Service::Get<IDialogueService>().Show({.text = Tutorial::TrainingQueue(PlanNumber(longest)),
                                           .position = {0, 55},
                                           .avatar = DialogueAvatar::Trainer,
                                           .blockOtherActions = true,
                                           .isConfirmBtnActive = true},
                                          read);
}

// Start

void TrainingPlanScreen::OnStartTraining() {
    // Other obstacles can cost money, such as missing stamina.
    const std::string objection = TrainingController::TeamVsTeamObjection(Plan());
    // Checked before the validity, so that the player isn't led to pay for another obstacle while
    // this one would still stop the training.
    if (!objection.empty()) return PopupSystem::Instance().ShowMessagePopup(objection);
    const TrainingSessionValidity validity = Plan().Validity();
    if (validity != TrainingSessionValidity::Valid) {
        ShowPlan(); // the obstacle may be new, because of another device
        // Uses the validity read before the redraw. In the simple mode this goes to the override,
        // which may open a module instead of a popup.
        return HandleObstacle(validity);
    }
    // HandleStarted runs when the training has been settled, not right after this call.
    TrainingController::Train(Plan(), {.settled = {this, &TrainingPlanScreen::HandleStarted}});
}

void TrainingPlanScreen::HandleObstacle(TrainingSessionValidity obstacle) {
    using enum TrainingSessionValidity;
    // Taken from the plan as it is now, and not from the obstacle passed in, so the two must
    // belong together.
    const std::string text = TrainingController::GetTrainingScreenInfoText(Plan());
    // Shows the reason with a button that leads to the solution; the other button just closes the
    // popup.
    const auto offer = [&](const std::string& way, const Delegate<>& go) {
        PopupSystem::Instance().ShowConfigurableMessagePopup(
            {.Text = text, .OnConfirmCallback = go, .OnConfirmText = way, .OnCancelText = Screens_Popup::common_ok});
    };
    const Delegate<> toGyms(this, [] { ScreensManager::Instance().Open(Screens::Shop_Gyms); });
    switch (obstacle) {
    case LowStamina:
        return offer(Screens_StaminaRefillPopup::Title, {this, &TrainingPlanScreen::OnRefillStamina});
    case BaseStatCapReached: // the text names the level at which it continues
        return void(PopupSystem::Instance().Show(Popups::BaseStatCapReachedPopup, Plan().ChosenFighter()));
    case SkillCapReached:
    case TrainingFightSkillAtMaxLevel:
        return offer(Screens_TrainingScreen::Skills, {this, &TrainingPlanScreen::ChooseSuggestedSkill});
    case FighterCappedInEverything:
        return offer(Screens_TrainingScreen::FighterSelectTitle, {this, &TrainingPlanScreen::OnSwitchFighter});
    case NoBoughtEquipmentGoodEnough:
        // If the skill has reached what this gym allows, a better gym is the way on. Otherwise a
        // better machine is enough, and the message says so without leading away.
        if (Plan().ChosenSkill()->IsSkillMaxedForCurrentGymTier())
            return offer(Screens_TrainingScreen::GoToShop, toGyms);
        return PopupSystem::Instance().ShowConfigurableMessagePopup(
            {.Text = Screens_TrainingScreen::RequiresHigherTierEquipmentToTrain,
             .SubText = Screens_TrainingScreen::TellToUpgradeItemToGetBetterItem,
             .ForceShowOkayButton = true});
    case BestTrainerNotGoodEnough:
        return PopupSystem::Instance().ShowConfigurableMessagePopup(
            {.Text = Screens_TrainingScreen::TrainerHasInsufficentSkills,
             .SubText = Screens_TrainingScreen::AskToNavigateToShopToGetBetterTrainer,
             .OnConfirmCallback = {trainerModule.Get(), &TrainingComponentModule::OpenShop},
             .ForceShowCancelButton = true,
             .OnConfirmText = Screens_Titles::shop});
    case SkillRequiresHigherGymTier:
    case BaseStatsNotUnlocked:
        return offer(Screens_TrainingScreen::GoToShop, toGyms);
    // Obstacles without a solution of their own here still get their text, so a press on start
    // never goes unanswered.
    default:
        PopupSystem::Instance().ShowMessagePopup(text);
    }
}

// Returns to the main screen if the player came for this fighter or has no other; otherwise the player can train the
// next one.
void TrainingPlanScreen::HandleStarted() {
    // Leaving it alone is enough: when the screen is refreshed, RefreshScreen finds the running
    // training and comes here again.
    if (!IsOpen()) return; // another page covers this one, such as a fight
    if (Subject().isForOneFighter || Gym::Current()->OwnedFighters().size() == 1)
        return ScreensManager::Instance().OpenMainScreen();
    // Hides the finished plan behind the question and sets hasStarted, so that Frame doesn't
    // redraw it or react to the fighter meanwhile.
    SetContentVisible(false);
    PopupSystem::Instance().ShowConfirmationPopup(
        Screens_Popup::TrainAnotherConfirm, {this, &TrainingPlanScreen::GoToNextFighter},
        {this, [] { ScreensManager::Instance().OpenMainScreen(); }}, {.yesNo = true});
}

void TrainingPlanScreen::SetContentVisible(bool isVisible) {
    // Visibility and hasStarted change together here; the parts keep their place in the layout,
    // since just their alpha is changed.
    hasStarted = !isVisible;
    for (const Ref<ui::Widget>& part : content)
        part->SetAlpha(isVisible ? 1 : 0);
}

// The list of fighters is below this screen, unless the player opened the screen for this fighter.
void TrainingPlanScreen::GoToNextFighter() {
    // Goes back first, and then looks at which screen has appeared; if it isn't the list of
    // fighters, the training screen is opened anew.
    OnBack();
    if (!ScreensManager::Instance().CurrentScreenTypeIs(Screens::FighterSelectTraining))
        TrainingController::OpenTrainingScreen();
}

}
