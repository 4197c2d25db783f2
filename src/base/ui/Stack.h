#pragma once

#include "base/ui/Container.h"

namespace tolvex::ui {

// Where children lie across the direction of their row or column.
ENUMERATION(StackAlign, std::int32_t, Start = 0, Center = 1, End = 2, Stretch = 3);
// Where they lie along it when there is room left.
ENUMERATION(StackPlace, std::int32_t, Start = 0, Center = 1, End = 2, Spread = 3);

// Sets its children beside or below one another and gives the room that is left to those that grow. Lays out by itself
// whenever a child comes, goes or changes its size. Anchored children keep their own place, such as a background.
//
// Without a width or height it takes the size of its content.
class Stack : public Container {
public:
    StackAlign align;
    StackPlace place = StackPlace::Start;
    float gap = 0;
    Vector2 padding;
    // They run as one reads, in Arabic from the right. What has a side of its own, such as the red and the blue corner,
    // keeps it.
    bool keepsSides = false;

    void Created() override;
    void Reposition() override;
    bool RunsFromRight() const override;

    DESCRIBED(Stack)

protected:
    Stack(bool isRow, StackAlign align) : align(align), isRow(isRow) {}

    Vector2 Wanted(float widthLimit) override;
    void StructureChanged() override;
    bool ChildChanged() override;
    void Resized() override;
    void SizeGiven(bool ofWidth, bool ofHeight) override;

private:
    struct Child {
        SceneObject* object;
        Area* area;
        Vector2 size;
        float grow;
    };

    struct Measured {
        std::vector<Child> children;
        float padding; // at the left and right
    };
    Measured Measure(float widthLimit) const;
    template<class F>
    static void Squeeze(std::vector<Child>& children, float missing, F measure);
    static void ShareRoom(std::vector<Child>& children, float free, bool isRow);
    bool IsFittedByParent() const;
    float Along(Vector2 size) const { return isRow ? size.x : size.y; }
    float Across(Vector2 size) const { return isRow ? size.y : size.x; }
    Vector2 Join(float along, float across) const { return isRow ? Vector2{along, across} : Vector2{across, along}; }

    std::vector<Ref<SceneObject>> arranged; // those that were there at the last layout
    bool isRow;
    bool placing = false;
    bool hugsWidth = false;
    bool hugsHeight = false;
};

}
