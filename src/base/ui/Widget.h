#pragma once

#include "base/engine/UiDrawList.h"
#include "base/ui/Area.h"
#include "base/ui/Ink.h"

namespace tolvex::ui {

class Pen;
class UICamera;

ENUMERATION(AspectMode, std::int32_t, Free = 0, FromWidth = 1, FromHeight = 2);

// Something that can be seen, laid out and touched. By itself it draws nothing and only takes its place.
class Widget : public Area {
public:
    // Alpha is that of the area.
    tolvex::Color Color() const { return color.WithAlpha(Alpha()); }
    void SetColor(tolvex::Color value);

    // Among the widgets of its panel; of equals the one further down in the tree lies above.
    int Depth() const { return depth; }
    void SetDepth(int value);

    // Layouts and bounds count it as having no size.
    bool excludeMe = false;
    // Its share of the room that is left in a row or column.
    float grow = 0;

    AspectMode aspectMode = AspectMode::Free;
    float aspectRatio = 1; // width through height

    void Created() override;

    const Widget* AsWidget() const override { return this; }

    DESCRIBED(Widget)

protected:
    friend class Canvas;
    friend class UICamera;

    // Draws itself in the space of its object. Called again only after Redraw.
    virtual void Draw(Pen&) const {}
    // In the world, with room for shadows and outlines.
    Rect Surroundings() const;
    void Redraw() { redraw = true; }
    void Resized() override;

    Ink color;

private:
    int depth = 0;
    bool redraw = true;

    // The quads as some camera drew them last, and what they hang on.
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
