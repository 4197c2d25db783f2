#pragma once

#include "base/core/Event.h"
#include "base/engine/Component.h"

namespace tolvex {

// Converts pinches and wheel movements to a zoom from 0 to 1.
class ZoomListener : public Component {
public:
    // The zoom, and the position of the fingers or the pointer: from -1 to 1 on each screen axis.
    Event<float, Vector2> OnZoomValueChanged;
    Event<> OnZoomTouchStarted;
    Event<> OnZoomTouchEnded;

    void Init(float initialZoomValue) { currentZoomValue = initialZoomValue; }
    void StartZooming(bool byTouch);
    void FinishZooming();
    static float GetDeltaTouch();
    static Vector2 GetNormalizedZoomCenter(bool byTouch);

    void Frame() override;

    DESCRIBED(ZoomListener)

private:
    float touchZoomSpeedMultiplier = 0.002F;
    float scrollZoomSpeedMultiplier = 0.1F;
    float currentZoomValue = 0;
    float lastTouchPinchValue = 0; // distance of the fingers; 0 without two of them
    bool isActivelyZooming = false;
    Vector2 startZoomCenter;
};

}
