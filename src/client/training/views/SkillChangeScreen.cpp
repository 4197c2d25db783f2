/*
 * Shows what a training has brought and lets the player repeat it. Refresh fills in the fixed
 * texts and remembers the level before the training; Show then starts the animations through
 * CountUp, which needs the fighter and levelBefore from Refresh. Closing and repeating both pass
 * through Celebrate, so a new level is shown before either goes on. Repeat loads the fighter again
 * under a loading cover, and TrainAgain starts the same training or opens the training screen with
 * the obstacle.
 */
#include "client/training/views/SkillChangeScreen.h"

#include "base/ui/Markup.h"
#include "client/fighters/Screens.h"
#include "client/fighters/SkillData.h"
#include "client/fighters/widgets/FightMoveProgressionDisplay.h"
#include "client/fighters/widgets/SkillsProgressBar.h"
#include "client/fighters/widgets/StaminaBar.h"
#include "client/foundation/FirstSteps.h"
#include "client/gym/Gym.h"
#include "client/gym/GymHooks.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserCohort.h"
#include "client/player/UserController.h"
#include "client/screens/PopupSystem.h"
#include "client/training/TrainingController.h"
#include "client/training/TrainingHooks.h"
#include "client/training/views/FighterAtWork.h"
#include "client/widgets/AnimatedLevelBar.h"
#include "shared/data/Storage.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/tables/TrainingCostGSI.h"
#include "texts/Common.h"

#include <algorithm>
#include <utility>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

constexpr float CountingTime = 1.2F;

}

DESCRIBE(SkillChangeScreen, PopupPanel) {
    FIELDS(work, fighterName, skillIcon, skillName, skillValue, skillChange, levelPlace, levelBar, bar, limit,
           moveProgression, staminaBar, staminaCost, repeat, close, done);
    HANDLERS(OnClose, RepeatClicked);
}

void SkillChangeScreen::Refresh() {
    const TrainingDTO& training = Subject().training;
    fighter = Gym::Current()->GetFighter(training.FighterId);
    // After a reset, the fighter may have had this level before.
    levelBefore =
        fighter->IsLevelUp ? FighterSkillHelper::GetFighterLevel(*fighter->LastMaxSumSkills) : fighter->Level();
    // Kept as a flag of its own, since Celebrate clears it after the first use.
    isToBeCelebrated = fighter->IsLevelUp;
    const auto skill = static_cast<AllSkillsEnum>(training.SKillId);
    fighterName->SetText(ui::Markup::Escape(fighter->GetFullName()));
    skillIcon->SetSpriteName("skills_icon_" + std::to_string(training.SKillId));
    skillName->SetText(SkillData(skill, 0).GetName());
    // InitialSkillPoints is the value before the training, and the fighter already has the new
    // one: 43 now and 40 before shows an increase of 3.
    const std::int32_t added = fighter->GetSkillValue(skill) - training.InitialSkillPoints;
    skillChange->SetText(Game_Common::UnitIncrease(GlobalizationServiceFormatter::NumberToString(added)));
    const bool isBaseStat = SkillData::IsBaseStat(skill);
    levelPlace->SetActive(!isBaseStat);
    limit->Object().SetActive(isBaseStat);
    bar->Object().SetActive(isBaseStat);
    // Judged by the points before the training, so a bar that reaches its cap just now still
    // starts as an unfilled one.
    SkillsProgressBar::ShowKind(bar->Bar(), skill, training.InitialSkillPoints >= CapOf(skill));
    // Either repeat and close are shown, or done alone; the three calls must use the same
    // condition.
    repeat->SetActive(CanRepeat());
    close->SetActive(CanRepeat());
    done->SetActive(!CanRepeat());
    // The cost is looked up for the new skill value, because it is the price of the next training
    // and not of the one that has ended.
    const std::int32_t cost = Storage::GetGrid<TrainingCostGSI>()->GetCost(fighter->GetSkillValue(skill),
                                                                           UserController::UserCohort().OfServer());
    staminaBar->Init(fighter);
    staminaBar->Object().SetActive(Subject().canBeRepeated);
    staminaCost->SetText(GlobalizationServiceFormatter::NumberToString(cost));
    if (const GymItemPointer item = Gym::Current()->GetBoughtItem(training.GymItemId))
        work->ShowTraining(fighter, item->ID(), static_cast<std::uint8_t>(training.SKillId));
}

void SkillChangeScreen::Show() {
    PopupPanel::Show();
    CountUp();
}

// A new move is shown first.
void SkillChangeScreen::OnClose() {
    // Ignored while a repetition is under way or a new move still waits to be unlocked.
    if (repeating.expired() && !moveProgression->WaitingToUnlockNewMove()) Celebrate({this, &SkillChangeScreen::Hide});
}

// Celebrates a new level before continuing.
void SkillChangeScreen::Celebrate(const Delegate<>& then) {
    // The flag is cleared before the popup opens, so a second call continues at once instead of
    // celebrating twice.
    if (!std::exchange(isToBeCelebrated, false)) return then();
    // Closing or repeating comes first, and the offer follows it.
    const auto celebrated = [then] {
        then();
        OfferAfterLevelUp();
    };
    PopupSystem::Instance().Show(Popups::LevelUpPopup, fighter, {this, celebrated});
}

// The new value comes from the server; only the animation is calculated here.
void SkillChangeScreen::CountUp() {
    const TrainingDTO& training = Subject().training;
    const auto skill = static_cast<AllSkillsEnum>(training.SKillId);
    const std::int32_t before = training.InitialSkillPoints;
    const std::int32_t after = fighter->GetSkillValue(skill);
    skillValue->StartLerp(before, after);
    moveProgression->InitProgress(fighter, skill, before);
    if (SkillData::IsBaseStat(skill)) {
        const std::int32_t cap = CapOf(skill);
        limit->StartLerp(before, after, cap);
        // CapOf returns at least 1, so this can't divide by zero. With a cap of 50, going from 20
        // to 25 points moves the bar from 0.4 to 0.5.
        const auto part = [cap](std::int32_t points) { return static_cast<float>(points) / static_cast<float>(cap); };
        return bar->TweenToValue(part(before), part(after), CountingTime);
    }
    const std::int32_t added = after - before;
    // SumSkills already contains the gain, so the bar starts below it: a sum of 300 with 4 added
    // runs from 296.
    levelBar->AnimateToNewValue(fighter->fighterSimpleDTO()->SumSkills - added, added, levelBefore, fighter->Level());
}

std::int32_t SkillChangeScreen::CapOf(AllSkillsEnum skill) const {
    return std::max(SkillData(skill, 0).CurrentCap(fighter->Level()), 1);
}

bool SkillChangeScreen::CanRepeat() const {
    const GymItemPointer item = Gym::Current()->GetBoughtItem(Subject().training.GymItemId);
    // A queue of several trainings can't be repeated from here, nor one whose machine is sold or
    // no longer placed in the gym.
    return Subject().canBeRepeated && Subject().training.Multiplier == 1 && item && item->IsOnGym() &&
           !IsOnboardingRunning() &&
           TrainingController::TeamVsTeamObjection(TrainingSession(Subject().training)).empty();
}

// Starts only one training, even after several taps.
void SkillChangeScreen::RepeatClicked() {
    if (repeating.expired() && !moveProgression->WaitingToUnlockNewMove())
        Celebrate({this, &SkillChangeScreen::Repeat});
}

void SkillChangeScreen::Repeat() {
    const auto cover = PopupSystem::Instance().CoverWithLoading();
    // Holds the cover weakly: the callbacks below keep it alive, and once the last owner lets go,
    // repeating expires and taps count again.
    repeating = cover;
    GymFighters::LoadSingleAdditionalDTO(
        fighter, {this, [this, cover] { TrainAgain(); }},
        {this, [cover](std::int16_t code) { OperationErrorHandler::SimpleMessageShowPopup(code); }});
}

void SkillChangeScreen::TrainAgain() {
    const TrainingDTO& training = Subject().training;
    const GymItemPointer item = Gym::Current()->GetBoughtItem(training.GymItemId);
    if (!item) return Hide(); // sold on another device
    const auto plan = std::make_shared<TrainingSession>(training.FighterId, static_cast<std::uint8_t>(training.SKillId),
                                                        item->ID(), training.StorageTrainerId, training.Multiplier);
    // Runs when the training has been settled. isRepeated is shared with whoever opened the popup,
    // so it is set before Hide.
    const Delegate<> begun(this, [this] {
        *Subject().isRepeated = true;
        RefreshGymIndicators();
        Hide();
    });
    // Passing the cover on keeps repeating from expiring while the request runs, which blocks
    // further taps.
    if (TrainingController::Train(*plan, {.settled = begun, .during = repeating.lock()}, training.GymItemId)) return;
    // Shows the obstacle on the screen where the player can solve it.
    Hide();
    TrainingController::OpenTrainingScreen({.session = plan, .isForOneFighter = true, .showsObstacle = true});
}

}
