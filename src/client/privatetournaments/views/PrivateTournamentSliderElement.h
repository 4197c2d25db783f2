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

// One of a few options, chosen by sliding. It tells what it means when it is asked.
class PrivateTournamentSliderElement : public Component {
public:
    using Write = std::function<std::string(std::int32_t option)>;
    // Begins with the one at which the template leaves the slider.
    void Init(std::vector<std::int32_t> options, Write write);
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
