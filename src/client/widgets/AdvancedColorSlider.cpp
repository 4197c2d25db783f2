#include "client/widgets/AdvancedColorSlider.h"

#include "base/ui/Slider.h"
#include "base/ui/Sprite.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace tolvex {

DESCRIBE(AdvancedColorSlider, Component) {
    FIELDS(hueLimitsNormalized, saturationLimitsNormalized, valueLimitsNormalized, hueBar, saturationBar, valueBar,
           colorIndicator);
    HANDLERS(OnAdvancedChange);
}

namespace {

// Each from 0 to 1.
struct Hsv {
    float hue, saturation, value;
};

Hsv ToHsv(Color color) {
    const float most = std::max({color.r, color.g, color.b});
    const float range = most - std::min({color.r, color.g, color.b});
    if (range <= 0) return {0, 0, most};
    const float sixths = most == color.r   ? (color.g - color.b) / range
                         : most == color.g ? 2 + (color.b - color.r) / range
                                           : 4 + (color.r - color.g) / range;
    return {(sixths < 0 ? sixths + 6 : sixths) / 6, range / most, most};
}

// Rounded to whole bytes, as colours are stored.
Color ToColor(Hsv hsv) {
    const auto part = [&](float shift) {
        const float at = std::fmod(shift + hsv.hue * 6, 6.F);
        const float strength = std::clamp(std::min(at, 4 - at), 0.F, 1.F);
        return static_cast<int>(std::lround(255 * hsv.value * (1 - hsv.saturation * strength)));
    };
    return Color::FromBytes(part(5), part(3), part(1));
}

float PartOf(float value, Vector2 limits) {
    return limits.x == limits.y ? 0 : std::clamp((value - limits.x) / (limits.y - limits.x), 0.F, 1.F);
}

float ValueOf(const ui::Slider& bar, Vector2 limits) {
    return limits.x + (limits.y - limits.x) * std::clamp(bar.Value(), 0.F, 1.F);
}

}

void AdvancedColorSlider::Init(Color startColor, const Delegate<Color>& onColorChange) {
    onChange = onColorChange;
    currentColor = startColor;
    const Hsv hsv = ToHsv(startColor);
    hueBar->SetValueSilently(PartOf(hsv.hue, hueLimitsNormalized));
    saturationBar->SetValueSilently(PartOf(hsv.saturation, saturationLimitsNormalized));
    valueBar->SetValueSilently(PartOf(hsv.value, valueLimitsNormalized));
    initialSet = true;
    ShowColor(hsv.hue);
}

void AdvancedColorSlider::OnAdvancedChange() {
    if (!initialSet) return;
    const Hsv hsv{ValueOf(*hueBar, hueLimitsNormalized), ValueOf(*saturationBar, saturationLimitsNormalized),
                  ValueOf(*valueBar, valueLimitsNormalized)};
    const Color chosen = ToColor(hsv);
    const bool isNew = !(chosen == currentColor);
    currentColor = chosen;
    ShowColor(hsv.hue);
    if (isNew) onChange(currentColor);
}

void AdvancedColorSlider::ShowColor(float hue) {
    colorIndicator->SetColor(currentColor);
    for (const auto& bar : {saturationBar, valueBar})
        bar->foreground->SetColor(ToColor({hue, 1, 1}));
}

}
