#pragma once

#include "base/engine/Component.h"

namespace tolvex {

namespace ui {
class Widget;
}

ENUMERATION(ArrowDirections, std::int32_t, TOP = 0, BOTTOM = 1, LEFT = 2, RIGHT = 3);

// Points at a widget from one of its sides, or shows at the edge of the screen that one can swipe.
class TutorialArrow : public Component {
public:
    // Outside of the widget, or of it and all below it.
    void AttachToWidget(ui::Widget& parent, bool includeChildren, float offset, ArrowDirections direction,
                        float arrowScale);
    void AttachToScreenEdge(ui::Widget& parent, float offset, ArrowDirections direction, float arrowScale);
    void SetArrowParentPosition(Vector3 position);

    DESCRIBED(TutorialArrow)

private:
    // Keeps its distance to the point at this part of the width and height.
    void Attach(ui::Widget& parent, Vector2 part, Vector2 place, ArrowDirections direction, float arrowScale);

    Ref<SceneObject> arrowParent;
    Ref<SceneObject> rotator;
};

}
