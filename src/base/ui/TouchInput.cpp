/*
 * Turns touches, or the mouse if nothing touches the screen, into one gesture at a time. An event
 * of Pointers runs GetTouches, which keeps the starting point; Move chooses the gesture and End
 * closes it.
 */
#include "base/ui/TouchInput.h"

#include "base/ui/Pointers.h"
#include "base/ui/VekInput.h"

#include <cmath>

namespace tolvex::ui {

DESCRIBE(TouchInput, Component) {}

void TouchInput::Started() {
    Pointers::Get().onCustomInput += {this, &TouchInput::GetTouches};
}

void TouchInput::GetTouches() {
    for (const Touch& touch : VekInput::touches()) {
        if (touch.phase == TouchPhase::Began) startingPoint = touch.position;
        if (touch.phase == TouchPhase::Moved) Move(touch.position);
        if (touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Canceled) End(touch.position);
    }
    if (VekInput::isTouched()) return; // otherwise the finger would also count as the mouse
    const Vector2 mouse = VekInput::mousePosition();
    if (VekInput::GetMouseButtonDown(0))
        startingPoint = mouse;
    else if (VekInput::GetMouseButton(0))
        Move(mouse);
    else if (VekInput::GetMouseButtonUp(0))
        End(mouse);
}

void TouchInput::Move(Vector2 position) {
    if (IsRecognised()) return OnTouchMove.RaiseEach(position, gesture);
    // From (100, 100) to (130, 110) the distance is about 32 and x prevails, so it is a swipe. The
    // choice then holds until End, even if the direction changes.
    const Vector2 moved = startingPoint - position;
    if (moved.Length() <= minimumDraggingDistance) return;
    gesture = std::abs(moved.x) > std::abs(moved.y) ? GestureType::Swipe : GestureType::Scroll;
    OnTouchBegin.RaiseEach(position, gesture);
}

void TouchInput::End(Vector2 position) {
    // A touch that never went far enough ends without an event.
    if (IsRecognised()) OnTouchEnd.RaiseEach(position, gesture);
    gesture = GestureType::None;
}

}
