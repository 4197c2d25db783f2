#pragma once

#include "base/ui/Widget.h"

namespace tolvex::ui {

ENUMERATION(ChildOrder, std::int32_t, None = 0, Alphabetic = 1, Horizontal = 2, Vertical = 3);

// Arranges its direct children: the base class of grids, rows and columns.
class Container : public Widget {
public:
    // Updates the layout now, even if it is hidden.
    virtual void Reposition() = 0;
    // Updates the layout in this frame, after all late-frame calls. The containers above may change its size.
    void RepositionLater() {
        due = true;
        AskForLayout();
    }
    // Raised after each layout.
    Event<> OnReposition;

    ChildOrder sorting = ChildOrder::None;
    // True for right-to-left languages, unless the children keep their sides.
    virtual bool RunsFromRight() const { return false; }
    // Hidden children take no space.
    bool hideInactive = true;

    // The children in layout order.
    std::vector<SceneObject*> GetChildList() const;

    void Shown() override;

    using Area::AsContainer;
    const Container* AsContainer() const override { return this; }

    DESCRIBED(Container)

protected:
    friend class Canvas;

    void Arrange() override;
    // Called when a child was added, removed or resized. Returns false if the layouts above aren't affected.
    virtual void StructureChanged() {}
    virtual bool ChildChanged() { return false; }

    // The rectangle of a child in this container's coordinates: that of its widget, or of all widgets below it.
    static Rect RectOfChild(const SceneObject& child);
    static void PlaceChild(SceneObject& child, Vector2 position);

    bool due = false;

private:
    bool ranFromRight = false; // direction of the last layout
};

}
