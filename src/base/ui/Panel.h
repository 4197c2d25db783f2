#pragma once

#include "base/engine/UiDrawList.h"
#include "base/ui/Area.h"

namespace tolvex::ui {

ENUMERATION(Clipping, std::int32_t, None = 0, Hard = 1, Soft = 2);

// Defines the drawing order of the widgets below it, and can clip them. A panel without a size covers the area above
// it. Without a depth, it is drawn among the widgets of the panel above, by its position in the tree. With a depth, it
// is drawn over everything with a smaller one.
class Panel : public Area {
public:
    int Depth() const;
    bool HasOwnDepth() const { return depth.has_value(); }
    void SetDepth(std::optional<int> value);
    // The greatest depth of all visible panels, or of those below `root`.
    static int HighestDepth(const SceneObject* root = nullptr);

    Clipping clipping = Clipping::None;
    Vector2 softness; // width of the faded border, in units
    // Keeps the content out of the faded border.
    bool padsSoftBorder = false;
    bool Clips() const { return clipping != Clipping::None; }

    // The offset of the rectangle from the object: a scroll view moves the object but keeps the view in place.
    Vector2 ClipOffset() const { return clipOffset; }
    void SetClipOffset(Vector2 value);

    // The distance by which content must move to be within the panel, or to cover it if it is larger.
    virtual Vector2 ConstrainOffset(Vector2 lowerLeft, Vector2 upperRight) const;
    bool Shows(const Area& area) const;

    Rect LocalRect() const override;

    using Area::AsPanel;
    const Panel* AsPanel() const override { return this; }

    DESCRIBED(Panel)

protected:
    friend class Canvas;
    friend class UICamera;

    Vector2 Shift() const override { return clipOffset; }

private:
    void FindClip();

    std::optional<int> depth;
    Vector2 clipOffset;
    std::optional<UiClip> finalClip; // in world coordinates, including the panels above
};

}
