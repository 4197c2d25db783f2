#pragma once

#include "base/engine/Math.h"

namespace tolvex::ui {

// A component that can be dragged, such as a scroll view or slider. It gets the drag if the pointer went down on its
// object or below it and has moved far enough; the nearest one wins, and nothing below is clicked any more.
class DragTaker {
public:
    virtual void OnTouched(bool /*down*/) {}
    virtual bool WantsDrag(Vector2 moved) const = 0;
    virtual void OnDragTaken() {}
    // In UI units.
    virtual void OnDragMoved(Vector2 delta) = 0;
    virtual void OnDragLeft() {}

protected:
    ~DragTaker() = default;
};

}
