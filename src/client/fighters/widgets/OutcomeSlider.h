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

// The combined effect of all tactics on one aspect of the fight. Updates itself, and turns amber and then red as the
// value falls. In the danger zone its end shines.
class OutcomeSlider : public Component {
public:
    void Init(const std::shared_ptr<TacticOutcomeOutput>& outcome);

    DESCRIBED(OutcomeSlider)

private:
    void OnOutcomeValueModified(float value);
    void UpdateColor(float barValue);

    Ref<ui::Label> nameLabel;
    Ref<ProgressBarTweener> theBar;
    Ref<ui::Widget> barFill, dangerThumbShine;
    float slideTime = 0.4F;
    float warningThreshold = 0.5F;
    float dangerThreshold = 0.2F;
    float fade = 0.1F; // range in which one colour fades into the next
    std::shared_ptr<TacticOutcomeOutput> myOutcome;
};

// All sliders in a column.
class OutcomeSliderGrid : public Component {
public:
    void GenerateOutcomeSliders(const std::vector<std::shared_ptr<TacticOutcomeOutput>>& outcomes);

    DESCRIBED(OutcomeSliderGrid)

private:
    TemplateOf<OutcomeSlider> slider;
    std::vector<Ref<OutcomeSlider>> sliders;
};

}
