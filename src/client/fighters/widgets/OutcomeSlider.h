#pragma once

#include "base/engine/Template.h"
#include "client/fighters/TacticOutcomeOutput.h"

#include <memory>
#include <vector>

namespace tolvex {

class ProgressBarTweener;
namespace ui {
class Label;
class Widget;
}

// What all tactics together do to one side of the fight. It follows them, and turns amber and then red while it falls.
class OutcomeSlider : public Component {
public:
    void Init(const std::shared_ptr<TacticOutcomeOutput>& outcome);

    DESCRIBED(OutcomeSlider)

private:
    void OnOutcomeValueModified(float value);
    void UpdateColor(float barValue);

    Ref<ui::Label> nameLabel;
    Ref<ProgressBarTweener> theBar;
    Ref<ui::Widget> barFill;
    float slideTime = 0.4F;
    float warningThreshold = 0.5F;
    float dangerThreshold = 0.2F;
    float fade = 0.1F; // over which one colour becomes the next
    std::shared_ptr<TacticOutcomeOutput> myOutcome;
};

// One below the other.
class OutcomeSliderGrid : public Component {
public:
    void GenerateOutcomeSliders(const std::vector<std::shared_ptr<TacticOutcomeOutput>>& outcomes);

    DESCRIBED(OutcomeSliderGrid)

private:
    TemplateOf<OutcomeSlider> slider;
    std::vector<Ref<OutcomeSlider>> sliders;
};

}
