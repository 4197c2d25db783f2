/*
 * Fills the panel for the fighter of a planned training and previews what the training would add
 * to the level and take from the stamina. Show is the way in: it sets the name, star and warning,
 * then calls ShowLevel and ShowStamina, which read everything else from the plan. Nothing is kept
 * between calls but shownStamina, and the text of the level label, which tells whether a rise is
 * new.
 */
#include "client/training/views/FighterModule.h"

#include "base/ui/Ink.h"
#include "base/ui/Markup.h"
#include "base/ui/TweenScale.h"
#include "client/foundation/FirstSteps.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/DisplayTexts.h"
#include "client/training/TrainingSession.h"
#include "shared/rules/FighterSkillHelper.h"
#include "texts/Common.h"
#include "texts/Training.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

constexpr float SmallestVisibleGain = 0.03F; // fraction of a bar

std::string Number(std::int32_t value) {
    return GlobalizationServiceFormatter::NumberToString(value);
}

std::string Tag(std::string_view color) {
    return Util::ForLabel(ui::Ink::Named(color));
}

// Picks the obstacles that lie in the fighter. With any other validity, the warning stays hidden.
bool IsAboutFighter(TrainingSessionValidity obstacle) {
    using enum TrainingSessionValidity;
    return obstacle == BaseStatCapReached || obstacle == LowStamina || obstacle == IllegalLevelUp ||
           obstacle == TrainingFightSkillAtMaxLevel || obstacle == FighterCappedInEverything;
}

// A whole below 1 counts as 1, so an empty range can't cause a division by zero. The result isn't
// clamped: 30 of 120 gives 0.25.
float Part(std::int32_t value, std::int32_t whole) {
    return static_cast<float>(value) / static_cast<float>(std::max(whole, 1));
}

}

DESCRIBE(FighterModule, Component) {
    FIELDS(fighterName, warning, star, level, levelBar, highestBar, levelPoints, staminaBar, stamina, refill,
           refillSpark);
}

void FighterModule::Show(const TrainingSession& plan) {
    fighterName->SetText(ui::Markup::Escape(plan.ChosenFighter()->GetFullName()));
    star->SetActive(plan.ChosenFighter()->fighterSimpleDTO()->FighterBackgroundId != 0);
    warning->SetActive(IsAboutFighter(plan.Validity()));
    ShowLevel(plan);
    ShowStamina(plan);
}

// Only fight skills raise the level.
void FighterModule::ShowLevel(const TrainingSession& plan) {
    const FighterPointer fighter = plan.ChosenFighter();
    const bool counts = plan.ChosenSkill() && !plan.ChosenSkill()->IsBaseStat();
    const std::int32_t learned = counts ? plan.GetSkillpointsAdded() : 0;
    const std::int32_t sum = fighter->fighterSimpleDTO()->SumSkills;
    // The present level is the lower bound, because after a reset the sum of points can stand for
    // a lower level than the fighter has.
    const std::uint8_t levelAfter = std::max(fighter->Level(), FighterSkillHelper::GetFighterLevel(sum + learned));
    const bool rises = levelAfter > fighter->Level();
    // The label still holds the text of the last call, so the number jumps to 1.8 times its size
    // and shrinks only when the level shown changes, not on each refresh.
    if (rises && level->Text() != Number(levelAfter)) {
        level->Object().SetLocalScale({1.8F, 1.8F, 1});
        ui::TweenScale::Begin(level->Object(), 0.3F, {1, 1, 1});
    }
    level->SetText(Number(levelAfter));
    level->SetColor(ui::Ink::Named(rises ? "accent" : "text"));

    const std::int32_t span = FighterSkillHelper::GetSkillpointsThresholdForNextLevel(sum, fighter->Level());
    const std::int32_t reached = FighterSkillHelper::GetCurrentSkillpoints(sum, fighter->Level());
    // After a reset, a fighter must first regain the points at which the level begins.
    const std::int32_t added =
        std::min(learned, FighterSkillHelper::GetCurrentSkillpoints(sum + learned, fighter->Level()) - reached);
    // A span of 0 means that there is no next level: the bar is full, and the label below says so
    // instead of showing points.
    const float now = span > 0 ? Part(reached, span) : 1;
    levelBar->SetValue(now);
    highestBar->SetValue(
        FighterSkillHelper::LevelBarFillValue(fighter->fighterSimpleDTO()->MaxSumSkills, fighter->Level()));
    // Small gains are widened to stay visible. With 400 of 1000 points and 10 added, the bar would
    // end at 0.41, but shows 0.43; with 100 added, it ends at 0.5.
    levelBar->SetExtraValue(added > 0 && span > 0 ? std::max(now + SmallestVisibleGain, Part(reached + added, span))
                                                  : 0);
    if (span < 1)
        levelPoints->SetTerm(Game_Common::MaxLevel.Key);
    else if (added > 0)
        levelPoints->SetText(Screens_TrainingScreen_Result::formattingStringForAddingSkill(
            Tag("text"), Number(reached), Tag("accent"), Number(added), Number(span)));
    else
        levelPoints->SetText(Game_Common::Unit1OutOfUnit2(Number(reached), Number(span)));
}

void FighterModule::ShowStamina(const TrainingSession& plan) {
    refill->SetInteractable(!IsOnboardingRunning());
    shownStamina = plan.ChosenFighter()->Stamina();
    const std::int32_t most = plan.ChosenFighter()->StaminaMaxCap();
    const std::int32_t cost = plan.GetStaminaCost();
    // The main value is what the training leaves, the extra value what the fighter has now, so the
    // gap between them is the cost: with 80 of 100 and a cost of 30, they are 0.5 and 0.8.
    staminaBar->SetValue(Part(shownStamina - cost, most));
    staminaBar->SetExtraValue(Part(shownStamina, most));
    if (cost > 0)
        stamina->SetText(Screens_TrainingScreen_Result::formattingStringForRemovingStamina(
            Tag("text"), Number(shownStamina), Tag("bad"), Number(cost), Number(most)));
    else
        stamina->SetText(Game_Common::Unit1OutOfUnit2(Number(shownStamina), Number(most)));
    refillSpark->SetActive(shownStamina < cost && !IsOnboardingRunning());
}

}
