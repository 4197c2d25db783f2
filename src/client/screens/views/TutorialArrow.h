#pragma once

#include "base/engine/Component.h"

namespace tolvex {

namespace ui {
class Widget;
}

ENUMERATION(ArrowDirections, std::int32_t, TOP = 0, BOTTOM = 1, LEFT = 2, RIGHT = 3);

// Points at a widget from one side, or shows at the screen's edge that the player can swipe.
class TutorialArrow : public Component {
public:
    // Places the arrow outside the widget, or outside the widget and all its children.
    void AttachToWidget(ui::Widget& parent, bool includeChildren, float offset, ArrowDirections direction,
                        float arrowScale);
    void AttachToScreenEdge(ui::Widget& parent, float offset, ArrowDirections direction, float arrowScale);
    void SetArrowParentPosition(Vector3 position);

    DESCRIBED(TutorialArrow)

private:
    // Keeps a fixed distance to a point of the parent, given as fractions of its width and height.
    void Attach(ui::Widget& parent, Vector2 part, Vector2 place, ArrowDirections direction, float arrowScale);

    Ref<SceneObject> arrowParent;
    Ref<SceneObject> rotator;
};

}
