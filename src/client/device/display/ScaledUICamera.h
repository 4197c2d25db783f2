#pragma once

#include "base/engine/Camera.h"

namespace tolvex {

// Shows the whole screen, but zooms and shifts so that what was laid out for the safe area lies on it. Backgrounds and
// covers so reach under a notch.
class ScaledUICamera : public Component {
public:
    void UpdateCamera(Rect safeArea);

    Camera* uiCamera() const { return GetComponent<Camera>(); }

    DESCRIBED(ScaledUICamera)
};

}
