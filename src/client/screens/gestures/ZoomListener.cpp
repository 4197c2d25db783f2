/*
 * Keeps a zoom value and moves it in each frame by the wheel steps and the change of the finger
 * distance. Frame compares the input with isActivelyZooming, so the start is raised before the
 * first change and the end in the first frame without input. While a popup shows, both inputs
 * count as 0, which also ends a running zoom.
 */
#include "client/screens/gestures/ZoomListener.h"

#include "base/engine/Application.h"
#include "base/ui/VekInput.h"
#include "client/screens/PopupSystem.h"

#include <algorithm>
#include <utility>

namespace tolvex {

DESCRIBE(ZoomListener, Component) {
    FIELDS(touchZoomSpeedMultiplier, scrollZoomSpeedMultiplier);
}

float ZoomListener::GetDeltaTouch() {
    const auto first = ui::VekInput::GetTouch(0);
    const auto second = ui::VekInput::GetTouch(1);
    return first && second ? (first->position - second->position).Length() : 0;
}

Vector2 ZoomListener::GetNormalizedZoomCenter(bool byTouch) {
    const auto first = ui::VekInput::GetTouch(0);
    const auto second = ui::VekInput::GetTouch(1);
    if (byTouch && !(first && second)) return {};
    const Vector2 center = byTouch ? (first->position + second->position) * 0.5F : ui::VekInput::mousePosition();
    const Vector2 screen = Application::Get().screenSize;
    // Places outside the screen count as its edge. On a width of 1000, 250 gives 2 * 0.25 - 1 =
    // -0.5.
    const auto normalized = [](float place, float size) {
        return 2 * std::clamp(size > 0 ? place / size : 0, 0.F, 1.F) - 1;
    };
    return {normalized(center.x, screen.x), normalized(center.y, screen.y)};
}

void ZoomListener::StartZooming(bool byTouch) {
    isActivelyZooming = true;
    startZoomCenter = GetNormalizedZoomCenter(byTouch);
    OnZoomTouchStarted.RaiseEach();
}

void ZoomListener::FinishZooming() {
    isActivelyZooming = false;
    OnZoomTouchEnded.RaiseEach();
}

// A popup over the screen uses the wheel and the fingers itself.
void ZoomListener::Frame() {
    const bool isCovered = PopupSystem::Instance().IsShowingPopup();
    const float steps = isCovered ? 0 : ui::VekInput::mouseScrollDelta().y;
    const float fingers = isCovered ? 0 : GetDeltaTouch();
    const bool isInUse = steps != 0 || fingers > 0;
    // The centre is fixed here for the whole zoom: the mouse position if the wheel moved,
    // otherwise the middle between the fingers.
    if (isInUse != isActivelyZooming) isInUse ? StartZooming(steps == 0) : FinishZooming();

    // The first frame with two fingers has no earlier distance to compare, so it changes nothing.
    // Later, 300 to 350 pixels gives 50, which at a multiplier of 0.002 adds 0.1 to the zoom.
    const float pinch = fingers > 0 && lastTouchPinchValue > 0 ? fingers - lastTouchPinchValue : 0;
    lastTouchPinchValue = fingers;
    const float change = pinch * touchZoomSpeedMultiplier + steps * scrollZoomSpeedMultiplier;
    const float before = std::exchange(currentZoomValue, std::clamp(currentZoomValue + change, 0.F, 1.F));
    // At either end of the range the clamp absorbs further input, and no event is raised.
    if (currentZoomValue != before) OnZoomValueChanged.RaiseEach(currentZoomValue, startZoomCenter);
}

}
