#pragma once

#include "base/engine/Component.h"

namespace tolvex::ui {

class UICamera;

// The area where an object can be touched: the rectangle of its widget or panel. Objects behind it get no events, even
// if this one has no listeners.
class TouchArea : public Component {
public:
    Vector2 padding; // enlarges the rectangle on each side

    Rect LocalRect() const;

    // True if a pointer at this pixel touches it through this camera. False where it is clipped or invisible.
    bool Contains(const UICamera& camera, Vector2 pixel) const;
    // Areas with a higher rank are on top.
    std::size_t Rank() const;
    // When it was last shown, in real time.
    double ShownAt() const { return shownAt; }

    void Created() override;
    void Shown() override;
    void Hidden() override;

    DESCRIBED(TouchArea)

private:
    double shownAt = 0;
};

}
