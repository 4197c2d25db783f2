#pragma once

#include "base/engine/UiDrawList.h"
#include "base/ui/Area.h"

namespace tolvex::ui {

ENUMERATION(Clipping, std::int32_t, None = 0, Hard = 1, Soft = 2);

// Orders the widgets below it among those of other panels, and may cut them off at its sides. A panel without a size
// covers the area above it.
//
// One without a depth lies among the widgets of the panel above it, where it stands in the tree. One with a depth lies
// over everything of a smaller depth, wherever that stands.
class Panel : public Area {
public:
    int Depth() const;
    bool HasOwnDepth() const { return depth.has_value(); }
    void SetDepth(std::optional<int> value);
    // The greatest depth of the panels in view, below `root` or anywhere.
    static int HighestDepth(const SceneObject* root = nullptr);

    Clipping clipping = Clipping::None;
    Vector2 softness; // units over which the sides fade
    // Content that is kept within the panel leaves the soft border free.
    bool padsSoftBorder = false;
    bool Clips() const { return clipping != Clipping::None; }

    // How far the rectangle is moved against the object: a scroll view moves the object and leaves the view in place.
    Vector2 ClipOffset() const { return clipOffset; }
    void SetClipOffset(Vector2 value);

    // How far content with these bounds has to move to lie within the panel, or to cover it when it is larger.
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
    std::optional<UiClip> finalClip; // in the world, with those of the panels above
};

}
