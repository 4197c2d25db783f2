#include "client/screens/gestures/ZoomListener.h"

#include "base/engine/Application.h"
#include "base/ui/VekInput.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(ZoomListener) {
    d.Base<Component>()
        .Field("touchZoomSpeedMultiplier", &ZoomListener::touchZoomSpeedMultiplier)
        .Field("scrollZoomSpeedMultiplier", &ZoomListener::scrollZoomSpeedMultiplier);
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

void ZoomListener::Frame() {
    const float steps = ui::VekInput::mouseScrollDelta().y;
    const bool isPinching = ui::VekInput::touchCount() > 1;
    if (!isActivelyZooming && (isPinching || steps != 0)) {
        StartZooming(steps == 0);
        lastTouchPinchValue = GetDeltaTouch();
        lastZoomValue = currentMouseScrollValue;
    } else if (isActivelyZooming && !isPinching && steps == 0) {
        FinishZooming();
    }
    if (!isActivelyZooming) return;

    const float pinch = GetDeltaTouch() - lastTouchPinchValue;
    lastTouchPinchValue = GetDeltaTouch();
    currentMouseScrollValue = steps;
    const float change = pinch != 0 ? pinch * touchZoomSpeedMultiplier : steps * scrollZoomSpeedMultiplier;
    currentZoomValue = std::clamp(currentZoomValue + change, 0.F, 1.F);
    if (currentZoomValue == lastZoomValue) return;
    lastZoomValue = currentZoomValue;
    OnZoomValueChanged.RaiseEach(currentZoomValue, startZoomCenter);
}

}
