/*
 * Turns the wheel, mouse and touch state of a frame into an optional change that callers read
 * through CurrentValue. The drags and the two-finger gesture hand a position to Follow, which
 * reports the distance from the last position that counted. Holding such a position is what makes
 * these gestures active.
 */
#include "client/screens/gestures/Gesture.h"

#include "base/ui/Pointers.h"
#include "base/ui/VekInput.h"

#include <cmath>

namespace tolvex {

namespace {

bool IsHeld(const Touch& touch) {
    return touch.phase != TouchPhase::Ended && touch.phase != TouchPhase::Canceled;
}

}

void MouseScrollGesture::Proceed() {
    const float steps = ui::Pointers::Get().TookWheel() ? 0 : ui::VekInput::mouseScrollDelta().y;
    currentValue = steps != 0 ? std::optional(Vector2{steps, 0}) : std::nullopt;
}

void FollowingGesture::Cancel() {
    Forget();
    currentValue.reset();
}

void FollowingGesture::Follow(Vector2 now) {
    if (!last) {
        last = now;
        return;
    }
    const Vector2 moved = now - *last;
    const bool counts = moved.Length() > sensitivity;
    currentValue = counts ? moved : Vector2{};
    // The reference stays where it is while the movement is too small, so slow drags add up: at a
    // sensitivity of 0.15, a step of 0.1 gives zero, and a second one reports 0.2.
    if (counts) last = now;
}

void MouseMoveGesture::Proceed() {
    if (!ui::VekInput::GetMouseButton(0)) return Forget();
    if (ui::VekInput::GetMouseButtonDown(0)) {
        Forget();
        currentValue = Vector2{};
    }
    Follow(ui::VekInput::mousePosition());
}

void TouchMoveGesture::Proceed() {
    const auto touch = ui::VekInput::GetTouch(0);
    if (!touch) return Forget();
    if (IsHeld(*touch)) Follow(touch->position);
}

void TouchPitchGesture::Proceed() {
    const auto first = ui::VekInput::GetTouch(0);
    const auto second = ui::VekInput::GetTouch(1);
    if (!first || !second) return Forget();
    if (!IsHeld(*first) || !IsHeld(*second)) return;
    constexpr float step = 10; // pixels
    const Vector2 across = second->position - first->position;
    // The angle of atan2 jumps between 180 and -180, so only the shortest turn is added: from 179
    // to a measured -179, the remainder of -358 is 2 and the sum becomes 181.
    turned += std::remainder(std::atan2(across.y, across.x) * 180 / Pi - turned, 360.F);
    Follow({across.Length() / step, turned});
}

}
