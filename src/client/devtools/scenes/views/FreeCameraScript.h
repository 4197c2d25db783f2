#pragma once

#include "base/engine/Component.h"

namespace tolvex {

// Flies through a scene: the arrow keys lead ahead and aside, Q and E down and up, Shift is faster, and the mouse looks round
// while its right button is held. Its object begins where the one above it stands.
class FreeCameraScript : public Component {
public:
    float mySensitivity = 180; // degrees for what the mouse moves in a second
    float myFlySpeed = 6;      // metres a second

    void Shown() override;
    void Frame() override;

    DESCRIBED(FreeCameraScript)

private:
    float pitch = 0;
    float yaw = 0;
};

}
