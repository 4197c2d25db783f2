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
    // Since when the player can see it, in real time: from the first frame after it was shown.
    double SeenSince() const { return seenSince; }

    void Created() override;
    void Shown() override;
    void Hidden() override;

    DESCRIBED(TouchArea)

private:
    friend class Pointers;

    double seenSince = 0;
};

}
