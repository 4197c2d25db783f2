#pragma once

#include "base/ui/Widget.h"

namespace tolvex::ui {

ENUMERATION(ChildOrder, std::int32_t, None = 0, Alphabetic = 1, Horizontal = 2, Vertical = 3);

// Lays out the objects directly below it: the base of grids, tables, rows and columns.
class Container : public Widget {
public:
    // Now, whatever is shown.
    virtual void Reposition() = 0;
    // In this frame, after everybody's late-frame call.
    void RepositionLater() { due = true; }
    // After each layout.
    Event<> OnReposition;

    ChildOrder sorting = ChildOrder::None;
    // In a language that is read so, unless its children keep their sides.
    virtual bool RunsFromRight() const { return false; }
    // Hidden children take no room.
    bool hideInactive = true;

    // The children in the order in which they are laid out.
    std::vector<SceneObject*> GetChildList() const;

    void Shown() override;

    using Area::AsContainer;
    const Container* AsContainer() const override { return this; }

    DESCRIBED(Container)

protected:
    friend class Canvas;

    void Arrange() override;
    // A child came or went, or changed its size. False when the layouts above need not care.
    virtual void StructureChanged() {}
    virtual bool ChildChanged() { return false; }

    // The rectangle that a child covers in this container's space: its widget's, or that of all widgets below it.
    static Rect RectOfChild(const SceneObject& child);
    static void PlaceChild(SceneObject& child, Vector2 position);

    bool due = false;

private:
    bool ranFromRight = false; // when it was last arranged
};

}
