#pragma once

#include "base/engine/Math.h"

namespace tolvex::ui {

// A component that moves with a pointer that went down on its object or anywhere below it: a scroll view, a slider. When
// the pointer has moved far enough the nearest one that wants the drag gets it, and nothing below is clicked any more.
class DragTaker {
public:
    virtual void OnTouched(bool /*down*/) {}
    virtual bool WantsDrag(Vector2 moved) const = 0;
    virtual void OnDragTaken() {}
    // In units of the user interface.
    virtual void OnDragMoved(Vector2 delta) = 0;
    virtual void OnDragLeft() {}

protected:
    ~DragTaker() = default;
};

}
