#pragma once

#include "client/device/display/ScaledUICamera.h"

namespace tolvex {

// Shows only the safe area, so that a notch covers no screen.
class SafeAreaUICamera : public ScaledUICamera {
public:
    bool exprimental_actLikeScaledUICamera = false;

    void UpdateCamera(Rect safeArea);

    DESCRIBED(SafeAreaUICamera)
};

}
