#pragma once

#include "base/engine/Component.h"

#include <functional>
#include <string>
#include <vector>

namespace tolvex {

namespace ui {
class Label;
class Slider;
}

// A slider with a few options. `write` returns the text for an option.
class PrivateTournamentSliderElement : public Component {
public:
    using Write = std::function<std::string(std::int32_t option)>;
    // Starts with the option at the slider's position in the template.
    void Init(std::vector<std::int32_t> options, Write write);
    void Choose(std::int32_t option);
    std::int32_t Option() const;

    void ChangeSliderValue();
    void ToggleInfoSection();

    DESCRIBED(PrivateTournamentSliderElement)

private:
    std::vector<std::int32_t> options;
    Write write;
    Ref<ui::Slider> slider;
    Ref<ui::Label> sliderValue, minValue, maxValue;
    Ref<SceneObject> ends, descriptionSection;
};

}
