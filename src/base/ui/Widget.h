#pragma once

#include "base/engine/UiDrawList.h"
#include "base/ui/Area.h"
#include "base/ui/Ink.h"

namespace tolvex::ui {

class Pen;
class UICamera;

ENUMERATION(AspectMode, std::int32_t, Free = 0, FromWidth = 1, FromHeight = 2);

// An object that can be seen, arranged and touched. The base class draws nothing and only takes up space.
class Widget : public Area {
public:
    // The alpha is that of the area.
    tolvex::Color Color() const { return color.WithAlpha(Alpha()); }
    void SetColor(tolvex::Color value);

    // The order within its panel; for equal depths, the later widget in the tree is on top.
    int Depth() const { return depth; }
    void SetDepth(int value);

    // Layouts and bounds ignore its size.
    bool excludeMe = false;
    // Its share of the free space in a row or column.
    float grow = 0;

    AspectMode aspectMode = AspectMode::Free;
    float aspectRatio = 1; // width divided by height

    void Created() override;

    const Widget* AsWidget() const override { return this; }

    DESCRIBED(Widget)

protected:
    friend class Canvas;
    friend class UICamera;

    // Draws the widget in its own coordinates. Only called again after Redraw.
    virtual void Draw(Pen&) const {}
    // In world coordinates, with space for shadows and outlines.
    Rect Surroundings() const;
    void Redraw() { redraw = true; }
    void Resized() override;

    Ink color;

private:
    int depth = 0;
    bool redraw = true;

    // The quads that a camera has drawn last, and the state they depend on.
    struct Drawn {
        std::vector<UiQuad> quads;
        UiState state;
        const UICamera* camera = nullptr;
        std::uint32_t view = 0;
        std::uint32_t moves = 0;
        float alpha = -1;
        bool shown = false;
    };
    Drawn drawn;
};

}
