#pragma once

#include "base/engine/Component.h"

namespace tolvex::ui {

class UICamera;

// Where an object can be touched: the rectangle of its widget or panel. What lies below it gets nothing, whether or not
// anybody listens here.
class TouchArea : public Component {
public:
    // Follows the widget's rectangle, enlarged on each side by `padding`.
    bool followsWidget = true;
    Vector2 padding;
    // Used when it follows nothing.
    Rect rect;

    Rect LocalRect() const;

    // Whether a pointer at this pixel touches it, seen through a camera: not where it is cut off or invisible.
    bool Contains(const UICamera& camera, Vector2 pixel) const;
    // Greater for what lies over it.
    std::size_t Rank() const;

    void Created() override;
    void Shown() override;
    void Hidden() override;

    DESCRIBED(TouchArea)
};

}
