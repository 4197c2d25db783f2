/*
 * Lets the player step a skill's points up and down, or clear them. The buttons change no points
 * themselves: they pass signed steps to the owner's delegate, and the owner reports the result
 * through UpdatePoints and ToggleMinusAndPlusButtons. Init has to come first, as it stores the
 * skill data and the delegates that the other methods use. Changes are measured against the start
 * value until SetNewStartValue replaces it.
 */
#include "client/fighters/widgets/PointsDistElement.h"

#include "base/ui/Label.h"
#include "base/ui/ProgressBar.h"
#include "base/ui/RepeatButton.h"
#include "base/ui/Sprite.h"
#include "base/ui/TweenAlpha.h"
#include "client/fighters/widgets/SkillsProgressBar.h"
#include "client/foundation/Constant.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/screens/ScreenElementsHelper.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(PointsDistElement) {
    d.Base<Component>()
        .Field("skillNameLabel", &PointsDistElement::skillNameLabel)
        .Field("pointsLabel", &PointsDistElement::pointsLabel)
        .Field("icon", &PointsDistElement::icon)
        .Field("myBar", &PointsDistElement::myBar)
        .Field("skillCapRestrictionBar", &PointsDistElement::skillCapRestrictionBar)
        .Field("minusButton", &PointsDistElement::minusButton)
        .Field("plusButton", &PointsDistElement::plusButton)
        .Field("clearButton", &PointsDistElement::clearButton)
        .Field("highLightFX", &PointsDistElement::highLightFX)
        .Handler("PlusPressed", &PointsDistElement::PlusPressed)
        .Handler("MinusPressed", &PointsDistElement::MinusPressed)
        .Handler("InfoPressed", &PointsDistElement::InfoPressed)
        .Handler("OnClearPressed", &PointsDistElement::OnClearPressed);
}

void PointsDistElement::Init(const SkillData& skill, std::uint8_t level, PointsDistributionType type, const Step& step,
                             const Delegate<const SkillData&>& onCleared) {
    skillData = skill;
    onStep = step;
    onClear = onCleared;
    skillNameLabel->SetText(skill.GetName());
    icon->SetSpriteName(Constant::SpriteName::skillSpritePrefix + std::to_string(static_cast<int>(skill.Skill)));

    const bool isToClear = type == PointsDistributionType::ClearSkill;
    minusButton->Object().SetActive(!isToClear);
    plusButton->Object().SetActive(!isToClear);
    // Without points there is nothing to clear. The other types hide this button, so they can
    // leave out `onCleared`.
    clearButton->SetActive(isToClear && skill.Value > 0);

    // At least 1, as the next line divides by it.
    const auto most = static_cast<float>(std::max(skill.MaxTrainableSkillPointsOnThisLevel(level), 1));
    const float reachable = static_cast<float>(skill.CurrentCap(level)) / most;
    // The bar covers the part out of reach: a cap of 60 with a maximum of 80 gives 0.75 reachable
    // and a bar of 0.25.
    skillCapRestrictionBar->SetValue(1 - reachable);
    skillCapRestrictionBar->Object().SetActive(!isToClear && skill.CustomMaxCap && reachable < 1);
    SetNewStartValue(skill.Value, level);
}

// Level and start value are set before UpdatePoints, which reads both. Since the points then equal
// the start value, the number gets its plain colour.
void PointsDistElement::SetNewStartValue(std::int32_t value, std::uint8_t level) {
    fighterLevel = level;
    startValue = value;
    UpdatePoints(value);
    // Nothing has been added yet that could be taken back, so minus starts disabled; plus needs
    // room below the cap.
    ToggleMinusAndPlusButtons(false, value < skillData->CurrentCap(level));
}

void PointsDistElement::UpdatePoints(std::int32_t points) {
    // The stored skill must hold the new points before the bar is drawn from it; OnClearPressed
    // passes on the same data.
    skillData->Value = points;
    pointsLabel->SetText(GlobalizationServiceFormatter::NumberToString(points));
    pointsLabel->SetColor(ui::Ink::Named(points == startValue ? "text" : "accent"));
    myBar->ShowChange(*skillData, fighterLevel, startValue);
}

// A disabled element keeps both buttons off, whatever the owner asks for.
void PointsDistElement::ToggleMinusAndPlusButtons(bool minusActive, bool plusActive) {
    minusButton->SetInteractable(isEnabled && minusActive);
    plusButton->SetInteractable(isEnabled && plusActive);
}

void PointsDistElement::SetHighlightElementState(bool isHighlighted) {
    if (isEnabled) highLightFX->SetActive(isHighlighted);
}

void PointsDistElement::SetDisabled() {
    isEnabled = false;
    ToggleMinusAndPlusButtons(false, false);
    GetComponent<ui::Area>()->SetAlpha(0.4F);
}

void PointsDistElement::PlusPressed() {
    onStep(*this, plusButton->Steps());
}

// The owner tells the direction by the sign: 3 steps arrive as -3.
void PointsDistElement::MinusPressed() {
    onStep(*this, -minusButton->Steps());
}

// The highlight is created on the first call and then reused. If none can be made, the next call
// tries again.
void PointsDistElement::TutorialHighlight() {
    if (!isEnabled) return;
    if (!plusHighlight) {
        plusHighlight = ScreenElementsHelper::GetWidgetHighlight(*plusButton->GetComponent<ui::Widget>(), 0, 0, false,
                                                                 HighlightColor::Blue);
        if (!plusHighlight) return;
        plusHighlight->NoParticles();
    }
    ui::TweenAlpha& flash = plusHighlight->GetOrAddAlphaTweener();
    flash.from = 0;
    flash.to = 1;
    flash.duration = 0.8F;
    // Over 0.8 seconds the highlight is fully visible from 0.1 to 0.3 seconds and then fades out
    // until the end.
    flash.curve = {{0, 0}, {0.125F, 1}, {0.375F, 1}, {1, 0}};
    // Rewinds first, so that a call during a running flash starts it over.
    flash.ResetToBeginning();
    flash.PlayForward();
}

void PointsDistElement::DeleteHighlight() {
    if (plusHighlight) plusHighlight->Object().Destroy();
}

}
