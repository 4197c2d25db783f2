#pragma once

#include "base/engine/Camera.h"

namespace tolvex {

// Uses the whole screen, but zooms and shifts the picture so that the layout for the safe area fits into it.
// Backgrounds and covers thus extend under a notch.
class ScaledUICamera : public Component {
public:
    void UpdateCamera(Rect safeArea);

    Camera* uiCamera() const { return GetComponent<Camera>(); }

    DESCRIBED(ScaledUICamera)
};

}
