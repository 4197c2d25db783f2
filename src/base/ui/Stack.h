#pragma once

#include "base/ui/Container.h"

namespace tolvex::ui {

// The position of children across the direction of the row or column.
ENUMERATION(StackAlign, std::int32_t, Start = 0, Center = 1, End = 2, Stretch = 3);
// Their position along it if there is space left.
ENUMERATION(StackPlace, std::int32_t, Start = 0, Center = 1, End = 2, Spread = 3);

// Arranges its children in a row or column and gives the remaining space to those that grow. Updates automatically when
// a child is added, removed or resized. Anchored children, such as a background, keep their own position. Without a
// width or height it adapts to its content.
class Stack : public Container {
public:
    StackAlign align;
    StackPlace place = StackPlace::Start;
    float gap = 0;
    Vector2 padding;
    // Rows follow the reading direction, for example from the right in Arabic. If set, the children keep their sides,
    // such as the red and the blue corner.
    bool keepsSides = false;

    void Created() override;
    void Reposition() override;
    bool RunsFromRight() const override;

    DESCRIBED(Stack)

protected:
    Stack(bool isRow, StackAlign align) : align(align), isRow(isRow) {}

    Vector2 PreferredSize(float widthLimit) override;
    void StructureChanged() override;
    bool ChildChanged() override;
    void Resized() override;
    void SizeGiven(Given given) override;

private:
    struct Child {
        SceneObject* object;
        Area* area;
        Vector2 size;
        float grow;
    };

    struct Measured {
        std::vector<Child> children;
        float padding; // on the left and right
    };
    Measured Measure(float widthLimit) const;
    template<class F>
    static void Squeeze(std::vector<Child>& children, float missing, F measure);
    static void ShareRoom(std::vector<Child>& children, float free, bool isRow);
    bool IsFittedByParent() const;
    float Along(Vector2 size) const { return isRow ? size.x : size.y; }
    float Across(Vector2 size) const { return isRow ? size.y : size.x; }
    Vector2 Join(float along, float across) const { return isRow ? Vector2{along, across} : Vector2{across, along}; }

    std::vector<Ref<SceneObject>> arranged; // the children at the last layout
    bool isRow;
    bool placing = false;
    bool hugsWidth = false;
    bool hugsHeight = false;
};

}
