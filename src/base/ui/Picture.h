#pragma once

#include "base/engine/Asset.h"
#include "base/engine/Texture.h"
#include "base/ui/Fill.h"
#include "base/ui/Widget.h"

namespace tolvex::ui {

// Shows a separate texture: a portrait, a downloaded picture, or a live render texture. Without one it is invisible.
class Picture : public Widget {
public:
    const std::shared_ptr<Texture>& GetTexture() const { return texture.Get(); }
    void SetTexture(std::shared_ptr<Texture> value);
    // Width divided by height; 0 without a texture.
    float ImageAspect() const;
    // Fades out, changes the texture and fades in if the object has an alpha tween; otherwise changes it at once.
    void BlinkAndSwitch(std::shared_ptr<Texture> newTexture, Delegate<> onSwitch = {});

    DESCRIBED(Picture)

protected:
    void Draw(Pen& pen) const override;
    // Draws another texture in the same way.
    void Draw(Pen& pen, const std::shared_ptr<Texture>& shown, tolvex::Color tint) const;

private:
    Routine Blink(std::shared_ptr<Texture> newTexture, Delegate<> onSwitch);

    Asset<Texture> texture;
    Rect uvRect{0, 0, 1, 1};
    bool covers = false;
    Flip flip = Flip::Nothing;
    float fillAmount = 1;
    FillDirection fillDirection = FillDirection::Horizontal;
    bool fillInvert = false;
    Ink gradientTop;
    Ink gradientBottom;
};

}
