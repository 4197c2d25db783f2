#include "client/widgets/AgeSlider.h"

#include "base/ui/Label.h"
#include "base/ui/Slider.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(AgeSlider, Component) {
    FIELDS(valueLabel, slider, minAgeValue, maxAgeValue);
    HANDLERS(OnValueChanged);
}

void AgeSlider::Init(std::int32_t ageValue, std::int32_t minValue, std::int32_t maxValue) {
    minAgeValue = minValue;
    maxAgeValue = maxValue;
    UpdateAgeValue(ageValue);
}

void AgeSlider::UpdateAgeValue(std::int32_t ageValue) {
    slider->SetValue(GetSliderValue(ageValue));
    valueLabel->SetText(std::to_string(ageValue));
}

void AgeSlider::OnValueChanged() {
    const std::int32_t age = GetAgeValue(slider->Value());
    valueLabel->SetText(std::to_string(age));
    OnAgeValueChanged(age);
}

std::int32_t AgeSlider::GetAgeValue(float sliderValue) const {
    return static_cast<std::int32_t>(sliderValue * static_cast<float>(maxAgeValue - minAgeValue) +
                                     static_cast<float>(minAgeValue) + 0.5F);
}

float AgeSlider::GetSliderValue(std::int32_t ageValue) const {
    const float years = static_cast<float>(ageValue - minAgeValue) / static_cast<float>(maxAgeValue - minAgeValue);
    return std::clamp(years, 0.F, 1.F);
}

}
