#pragma once

#include "base/engine/SpriteAtlas.h"
#include "base/ui/Fill.h"
#include "base/ui/ShapeStyle.h"
#include "base/ui/SpriteName.h"
#include "base/ui/Widget.h"

namespace tolvex::ui {

ENUMERATION(SpriteType, std::int32_t, Simple = 0, Sliced = 1, Tiled = 2, Filled = 3);

// Shows a picture from an atlas, such as `sprite: Notebook`, or a shape from ShapeStyle.cpp, such as `sprite: panel`.
class Sprite : public Widget {
public:
    const std::string& GetSpriteName() const { return sprite.name; }
    // Finds the atlas by itself; an unknown name shows nothing.
    void SetSpriteName(std::string name);
    // Uses only names of this atlas. Empty: of any atlas.
    void ReplaceAtlas(std::string path);
    const std::string& Atlas() const { return atlasPath; }
    bool AtlasHas(std::string_view name) const;

    // Null for shapes and unknown names.
    const tolvex::Sprite* Picture() const { return picture; }
    // The picture's width divided by its height; 0 without one.
    float ImageAspect() const;

    SpriteType Type() const { return type; }
    void SetType(SpriteType value);
    void SetFillAmount(float value);
    void SetFillDirection(FillDirection direction, bool invert = false);
    void SetGradient(bool on);
    void SetGradient(tolvex::Color top, tolvex::Color bottom);

    void Created() override;
    void Destroyed() override;
    void FieldChanged(const Member& member) override;

    DESCRIBED(Sprite)

protected:
    bool TakesRoom() const override { return !sprite.name.empty(); }
    void Draw(Pen& pen) const override;

private:
    void FindPicture();
    void UseAtlas(const std::string& path);
    void DrawShape(Pen& pen, tolvex::Color top, tolvex::Color bottom) const;
    void DrawSliced(Pen& pen, const Rect& uv, tolvex::Color top, tolvex::Color bottom) const;
    void DrawTiled(Pen& pen, const Rect& uv, tolvex::Color top, tolvex::Color bottom) const;

    SpriteName sprite;
    std::string ownAtlas;
    SpriteType type = SpriteType::Sliced;
    float fillAmount = 1;
    FillDirection fillDirection = FillDirection::Horizontal;
    bool fillInvert = false;
    Flip flip = Flip::Nothing;
    bool gradient = false;
    Ink gradientTop;
    Ink gradientBottom;

    std::string atlasPath;
    std::shared_ptr<SpriteAtlas> atlas;
    const tolvex::Sprite* picture = nullptr;
    const ShapeStyle* shape = nullptr;
};

}
