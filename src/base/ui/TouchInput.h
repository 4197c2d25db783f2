/*
 * Declares a component that reports a gesture in order: its begin, its moves and its end.
 */
#pragma once

#include "base/core/Event.h"
#include "base/engine/Component.h"

namespace tolvex::ui {

ENUMERATION(GestureType, std::int32_t, None = 0, Swipe = 1, SwipeLeft = 2, SwipeRight = 3, Scroll = 4);

// Distinguishes horizontal swipes from vertical scrolling.
class TouchInput : public Component {
public:
    // Must be exceeded: a distance of exactly 20 doesn't begin a gesture.
    float minimumDraggingDistance = 20; // in pixels
    // The pointer's position and the gesture.
    Event<Vector2, GestureType> OnTouchBegin;
    Event<Vector2, GestureType> OnTouchMove;
    // Follows only after OnTouchBegin, and also when the touch is cancelled.
    Event<Vector2, GestureType> OnTouchEnd;

    void Started() override;

    DESCRIBED(TouchInput)

private:
    void GetTouches();
    void Move(Vector2 position);
    void End(Vector2 position);
    bool IsRecognised() const { return gesture != GestureType::None; }

    GestureType gesture = GestureType::None;
    Vector2 startingPoint;
};

}
