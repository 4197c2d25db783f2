#include "client/player/SceneHelpers.h"

#include "base/ui/UICamera.h"

#include <algorithm>

namespace tolvex {

namespace {

void TakeShape(ui::Widget& widget, float aspect, bool fromHeight, std::optional<float> width,
               std::optional<float> maxWidth) {
    if (aspect <= 0) return;
    if (!fromHeight) return widget.SetHeight(width.value_or(widget.Width()) / aspect);
    const float height = std::min(widget.Height(), maxWidth ? *maxWidth / aspect : widget.Height());
    widget.SetSize({height * aspect, height});
}

}

void Util::AdjustAspectRatio(ui::Sprite& sprite, bool fromHeight, std::optional<float> width,
                             std::optional<float> maxWidth) {
    TakeShape(sprite, sprite.ImageAspect(), fromHeight, width, maxWidth);
}

void Util::AdjustAspectRatio(ui::Picture& picture, bool fromHeight, std::optional<float> width) {
    TakeShape(picture, picture.ImageAspect(), fromHeight, width, {});
}

float Util::BrightnessOf(Color color) {
    return std::max({color.r, color.g, color.b});
}

Color Util::WithBrightness(Color color, float brightness) {
    if (BrightnessOf(color) <= 0) return {brightness, brightness, brightness, color.a};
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
    return static_cast<Alignment>(row * 3 + column);
}

}
