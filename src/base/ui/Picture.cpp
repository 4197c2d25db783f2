/*
 * Draws a texture into the widget's rectangle, cropped, flipped, partly filled and tinted, and
 * exchanges it at once or in the middle of a fade. Both ways go through SetTexture, which redraws
 * only for a different texture, and call onSwitch after it.
 */
#include "base/ui/Picture.h"

#include "base/ui/TweenAlpha.h"

namespace tolvex::ui {

DESCRIBE(Picture, Widget) {
    FIELDS(texture, uvRect, covers, flip, fillAmount, fillDirection, fillInvert, gradientTop, gradientBottom);
}

void Picture::SetTexture(std::shared_ptr<Texture> value) {
    if (value == texture.Get()) return;
    texture = std::move(value);
    Redraw();
}

namespace {

float AspectOf(const Texture* image) {
    return image && image->Height() > 0 ? static_cast<float>(image->Width()) / static_cast<float>(image->Height()) : 0;
}

}

float Picture::ImageAspect() const {
    return AspectOf(texture.Get().get());
}

void Picture::Draw(Pen& pen) const {
    if (texture) Draw(pen, texture.Get(), color);
}

void Picture::Draw(Pen& pen, const std::shared_ptr<Texture>& shown, tolvex::Color tint) const {
    pen.SetTexture(shown);
    const Rect area = LocalRect();
    Rect uv = uvRect;
    const float aspect = AspectOf(shown.get());
    if (covers && area.width > 0 && area.height > 0 && aspect > 0) {
        // Compares the shape of the area with that of the visible image part, then trims the
        // longer side equally at both ends. A 200x100 image in a square area gives 0.5, so uv
        // becomes {0.25, 0, 0.5, 1}.
        const float wanted = area.width / area.height / (aspect * uv.width / uv.height);
        const Vector2 part = wanted < 1 ? Vector2{wanted, 1} : Vector2{1, 1 / wanted};
        uv = {uv.x + uv.width * (1 - part.x) / 2, uv.y + uv.height * (1 - part.y) / 2, uv.width * part.x,
              uv.height * part.y};
    }
    DrawFilled(pen, area, Flipped(uv, flip), {fillAmount, fillDirection, fillInvert}, tint * gradientTop,
               tint * gradientBottom);
}

void Picture::BlinkAndSwitch(std::shared_ptr<Texture> newTexture, Delegate<> onSwitch) {
    if (Object().ActiveInHierarchy()) {
        StartRoutine(Blink(std::move(newTexture), std::move(onSwitch)));
        return;
    }
    SetTexture(std::move(newTexture));
    onSwitch();
}

Routine Picture::Blink(std::shared_ptr<Texture> newTexture, Delegate<> onSwitch) {
    const Ref<TweenAlpha> tween = GetComponent<TweenAlpha>();
    if (tween) {
        tween->PlayForward();
        // The old texture stays until the fade has run its full length.
        co_await Seconds(tween->duration);
    }
    SetTexture(std::move(newTexture));
    // Checked again because the tween may be gone after the wait.
    if (tween) tween->PlayReverse();
    onSwitch();
}

}
