#pragma once

#include "client/device/display/ScaledUICamera.h"

namespace tolvex {

// Shows only the safe area, so that no screen lies under a notch.
class SafeAreaUICamera : public ScaledUICamera {
public:
    bool exprimental_actLikeScaledUICamera = false;

    void UpdateCamera(Rect safeArea);

    DESCRIBED(SafeAreaUICamera)
};

}
