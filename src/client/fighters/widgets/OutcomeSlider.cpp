/*
 * Ties bars to the outcomes of tactics. A modified outcome makes its bar slide, and the bar's own
 * value changes set the colours, which therefore follow the moving bar and not its target. The
 * grid replaces its sliders each time it gets outcomes.
 */
#include "client/fighters/widgets/OutcomeSlider.h"

#include "base/ui/Label.h"
#include "client/widgets/ProgressBarTweener.h"

namespace tolvex {

DESCRIBE(OutcomeSlider, Component) {
    FIELDS(nameLabel, theBar, barFill, dangerThumbShine, slideTime, warningThreshold, dangerThreshold, fade);
}
DESCRIBE(OutcomeSliderGrid, Component) {
    FIELDS(slider);
}

void OutcomeSlider::Init(const std::shared_ptr<TacticOutcomeOutput>& outcome) {
    const Delegate<float> follow{this, &OutcomeSlider::OnOutcomeValueModified};
    // A repeated Init must drop the former outcome, or the bar would follow both. The colour
    // handler is added on the first call alone, so that it isn't registered twice.
    if (myOutcome)
        myOutcome->OnModified -= follow;
    else
        theBar->OnValueChange += {this, &OutcomeSlider::UpdateColor};
    myOutcome = outcome;
    myOutcome->OnModified += follow;
    nameLabel->SetText(outcome->OutcomeOutputName);
    theBar->TweenToValue(outcome->GetFillValue(), 0);
}

// Starts at the current value.
void OutcomeSlider::OnOutcomeValueModified(float value) {
    theBar->TweenToValue(value, slideTime);
}

void OutcomeSlider::UpdateColor(float barValue) {
    const auto past = [&](float threshold) { return std::clamp((barValue - threshold) / fade, 0.F, 1.F); };
    // With the default thresholds, 0.25 lies halfway from "bad" to "accent" and the shine is at
    // half strength; from 0.6 on the bar is white.
    const Color lower = Lerp(ui::Ink::Named("bad"), ui::Ink::Named("accent"), past(dangerThreshold));
    barFill->SetColor(Lerp(lower, ui::Ink::Named("white"), past(warningThreshold)));
    dangerThumbShine->SetAlpha(1 - past(dangerThreshold));
}

void OutcomeSliderGrid::GenerateOutcomeSliders(const std::vector<std::shared_ptr<TacticOutcomeOutput>>& outcomes) {
    for (const auto& old : std::exchange(sliders, {}))
        if (old) old->Object().Destroy();
    for (const auto& outcome : outcomes)
        sliders.emplace_back(slider.Make(&Object()))->Init(outcome);
}

}
