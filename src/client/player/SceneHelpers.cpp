/*
 * Calculations for sprites, colours and screen positions that keep no state of their own.
 */
#include "client/player/SceneHelpers.h"

#include "base/ui/UICamera.h"

#include <algorithm>

namespace tolvex {

void Util::AdjustAspectRatio(ui::Sprite& sprite) {
    // With height 100 and aspect 1.5 the width becomes 150.
    if (sprite.ImageAspect() > 0) sprite.SetWidth(sprite.Height() * sprite.ImageAspect());
}

float Util::BrightnessOf(Color color) {
    return std::max({color.r, color.g, color.b});
}

Color Util::WithBrightness(Color color, float brightness) {
    // Black has no hue to scale, and the division below would be by zero.
    if (BrightnessOf(color) <= 0) return {brightness, brightness, brightness, color.a};
    // One factor for all channels keeps the hue: (0.2, 0.4, 0.1) at brightness 0.8 becomes (0.4,
    // 0.8, 0.2).
    const float by = brightness / BrightnessOf(color);
    return {color.r * by, color.g * by, color.b * by, color.a};
}

Alignment Util::GetScreenAlignment(const SceneObject& object) {
    const ui::UICamera* const camera = ui::UICamera::For(object.GetLayer());
    return camera ? GetScreenAlignment(camera->WorldToViewport(object.Position())) : Alignment::OffScreen;
}

Alignment Util::GetScreenAlignment(Vector3 viewportPoint) {
    const auto [x, y, z] = viewportPoint;
    if (z < 0 || x < 0 || x > 1 || y < 0 || y > 1) return Alignment::OffScreen;
    const int column = x <= 0.33F ? 0 : x <= 0.66F ? 1 : 2;
    const int row = y >= 0.66F ? 0 : y >= 0.33F ? 1 : 2;
    // Relies on the order of Alignment: (0.5, 0.9) is row 0, column 1, so TopCenter.
    return static_cast<Alignment>(row * 3 + column);
}

}
