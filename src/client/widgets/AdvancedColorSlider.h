#pragma once

#include "base/core/Event.h"
#include "base/engine/Component.h"
#include "base/engine/Math.h"

namespace tolvex {

namespace ui {
class Slider;
class Sprite;
}

// Selects any colour by hue, saturation and value.
class AdvancedColorSlider : public Component {
public:
    // Shows the start colour and then reports each change.
    void Init(Color startColor, const Delegate<Color>& onColorChange);
    void OnAdvancedChange();

    DESCRIBED(AdvancedColorSlider)

private:
    void ShowColor(float hue);

    Delegate<Color> onChange;
    Color currentColor;
    bool initialSet = false;
    // The part of each range that the slider covers.
    Vector2 hueLimitsNormalized{0, 1};
    Vector2 saturationLimitsNormalized{0, 1};
    Vector2 valueLimitsNormalized{0, 1};
    Ref<ui::Slider> hueBar;
    Ref<ui::Slider> saturationBar;
    Ref<ui::Slider> valueBar;
    Ref<ui::Sprite> colorIndicator;
};

}
