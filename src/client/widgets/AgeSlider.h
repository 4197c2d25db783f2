#pragma once

#include "base/core/Event.h"
#include "base/engine/Component.h"

#include <cstdint>

namespace tolvex {

namespace ui {
class Label;
class Slider;
}

// A slider that selects an age.
class AgeSlider : public Component {
public:
    Event<std::int32_t> OnAgeValueChanged; // only for changes by the player

    void Init(std::int32_t ageValue, std::int32_t minValue, std::int32_t maxValue);
    // An age outside the range is shown unchanged, with the slider at its end.
    void UpdateAgeValue(std::int32_t ageValue);
    void OnValueChanged();

    std::int32_t GetAgeValue(float sliderValue) const;
    float GetSliderValue(std::int32_t ageValue) const;

    DESCRIBED(AgeSlider)

private:
    Ref<ui::Label> valueLabel;
    Ref<ui::Slider> slider;
    std::int32_t minAgeValue = 0;
    std::int32_t maxAgeValue = 100;
};

}
