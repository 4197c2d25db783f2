/*
 * Turns touches and the wheel into camera moves of the current fight. A first finger clears the
 * action, its first drag chooses an axis and later drags keep to it; from two fingers on, OnDrag
 * stays out and Frame reads the pinch instead.
 */
#include "client/fights/views/ArenaCameraInputControl.h"

#include "base/ui/Pointers.h"
#include "base/ui/TouchArea.h"
#include "client/fights/views/Fight.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

DESCRIBE(ArenaCameraInputControl, Component) {}

void ArenaCameraInputControl::Created() {
    Object().GetOrAddComponent<ui::TouchArea>();
}

// The number of fingers that were pressed on this object.
std::ptrdiff_t ArenaCameraInputControl::Fingers() const {
    return std::ranges::count_if(ui::Pointers::Get().All(), [this](const ui::Pointer& pointer) {
        return pointer.isDown && pointer.pressed == &Object();
    });
}

void ArenaCameraInputControl::OnPress(bool down) {
    if (down && Fingers() == 1) currentAction = CameraAction::None;
}

void ArenaCameraInputControl::OnDrag(Vector2 delta) {
    Fight* const fight = Fight::Current();
    if (!fight || Fingers() > 1) return;
    // A delta of (3, -5) locks the drag to pitching, since 5 exceeds 3; a tie pitches too.
    if (currentAction == CameraAction::None)
        currentAction = std::abs(delta.x) > std::abs(delta.y) ? CameraAction::Rotating : CameraAction::Pitching;
    fight->Cameras().Turn(currentAction == CameraAction::Rotating ? Vector2(delta.x, 0) : Vector2(0, delta.y));
}

void ArenaCameraInputControl::Frame() {
    if (Fingers() < 2) return pinch.Cancel();
    pinch.Proceed();
    Fight* const fight = Fight::Current();
    if (!fight || !pinch.CurrentValue()) return;
    currentAction = CameraAction::Rotating; // for the remaining finger
    // Unlike Turn, Zoom and Twist don't call Hold themselves, so the pinch takes over an automatic
    // camera here first.
    fight->Cameras().Hold();
    fight->Cameras().Zoom(pinch.CurrentValue()->x);
    fight->Cameras().Twist(pinch.CurrentValue()->y);
}

bool ArenaCameraInputControl::OnScroll(Vector2 steps) {
    if (Fight* const fight = Fight::Current()) fight->Cameras().Zoom(steps.y);
    return true;
}

}
