#pragma once

#include "base/engine/Camera.h"

namespace tolvex::ui {

class Widget;

// Draws the widgets of its layers and lets them be touched. Upright cameras show the whole height of the root. Those of a greater depth draw over the others and are touched first.
class UICamera : public Camera {
public:
    UICamera();

    bool takesTouches = true;

    bool Sees(Layer seen) const { return layers & MaskOf(seen); }
    // Those in view, the one that draws first at the front.
    static std::vector<UICamera*> All();
    static UICamera* For(Layer layer);

    // What an upright camera shows, in the world.
    Rect WorldRect() const;
    // Pixels for a unit of the world at this place.
    float PixelsPerUnit(Vector3 at) const;
    // Where a pointer at this pixel meets the plane of an object, in the object's own space.
    std::optional<Vector2> ToLocal(Vector2 pixel, const SceneObject& object) const;

    // Brings `widgets` up to date. The back end wants it done when it draws; nobody needs it without a window.
    const UiDrawList& Paint();

    void Created() override;
    void Shown() override;
    void Hidden() override;

    DESCRIBED(UICamera)

private:
    void FitScreen();
    void Fill(const PixelGrid& grid);
    void MarkSelection();
    bool Refresh(Widget& widget, const PixelGrid& grid);

    std::shared_ptr<UiDrawList> list = std::make_shared<UiDrawList>();
    PixelGrid lastGrid;
    std::uint64_t order = 0;
    bool marked = false;
    std::uint32_t glyphs = 0; // the generation of the atlas that the list shows
    std::uint32_t view = 0;   // grows when everything has to be drawn anew
};

}
