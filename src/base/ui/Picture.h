#pragma once

#include "base/engine/Asset.h"
#include "base/engine/Texture.h"
#include "base/ui/Fill.h"
#include "base/ui/Widget.h"

namespace tolvex::ui {

// Shows a texture of its own: a portrait, a downloaded picture, a live render texture. Without one it shows nothing.
class Picture : public Widget {
public:
    const std::shared_ptr<Texture>& GetTexture() const { return texture.Get(); }
    void SetTexture(std::shared_ptr<Texture> value);
    // Width through height; 0 without a texture.
    float ImageAspect() const;
    // Fades out, changes and fades in when there is an alpha tween beside it, else it changes at once.
    void BlinkAndSwitch(std::shared_ptr<Texture> newTexture, Delegate<> onSwitch = {});

    float FillAmount() const { return fillAmount; }
    void SetBlend(UiBlend value);
    // A look of its own; its shader must be one for widgets.
    void SetMaterial(std::shared_ptr<Material> value);

    DESCRIBED(Picture)

protected:
    void Draw(Pen& pen) const override;
    // As it would show another texture.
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
    UiBlend blend = UiBlend::Normal;
    std::shared_ptr<Material> material;
};

}
