#pragma once

#include "base/engine/Camera.h"

#include <optional>

namespace tolvex::ui {

class Widget;

// Draws the widgets of its layers and makes them touchable. Orthographic cameras show the whole height of the root.
// Cameras with a greater depth draw over the others and are touched first.
class UICamera : public Camera {
public:
    UICamera();

    bool Sees(Layer seen) const { return layers & MaskOf(seen); }
    // All visible cameras in drawing order.
    static std::vector<UICamera*> All();
    static UICamera* For(Layer layer);

    // The area that an orthographic camera shows, in world coordinates.
    Rect WorldRect() const;
    // Pixels per world unit at this position.
    float PixelsPerUnit(Vector3 at) const;
    // The point where a pointer at this pixel meets the object's plane, in the object's coordinates.
    std::optional<Vector2> ToLocal(Vector2 pixel, const SceneObject& object) const;

    // Updates `widgets`. The back end calls this when it draws; without a window it isn't needed.
    const UiDrawList& Paint();

    void Created() override;
    void Shown() override;
    void Hidden() override;

    DESCRIBED(UICamera)

private:
    void FitScreen();
    void Fill(const PixelGrid& grid);
    // A frame around an object that was selected with keys.
    std::optional<UiQuad> SelectionMark() const;
    bool Refresh(Widget& widget, const PixelGrid& grid);

    std::shared_ptr<UiDrawList> list = std::make_shared<UiDrawList>();
    PixelGrid lastGrid;
    std::uint64_t order = 0;
    std::optional<UiQuad> mark;
    std::uint32_t glyphs = 0; // the glyph atlas's generation for the current list
    std::uint32_t view = 0;   // increases when everything must be drawn again
};

}
