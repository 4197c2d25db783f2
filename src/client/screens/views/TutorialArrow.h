#pragma once

#include "base/engine/Component.h"

namespace tolvex {

namespace ui {
class Widget;
}

// Points at a widget from the right, or shows that the player can swipe a page to the left.
class TutorialArrow : public Component {
public:
    // Places the arrow beside the widget.
    void PointAt(ui::Widget& target);
    void ShowSwipe(ui::Widget& page);

    DESCRIBED(TutorialArrow)

private:
    // Keeps a fixed distance to a point of the parent, given as fractions of its width and height.
    void Attach(ui::Widget& parent, Vector2 part, Vector2 distance);

    Ref<SceneObject> arrowParent;
    Ref<SceneObject> rotator;
};

}
