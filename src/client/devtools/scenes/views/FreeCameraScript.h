#pragma once

#include "base/engine/Component.h"

namespace tolvex {

// Flies through a scene: the arrow keys move forward and sideways, Q and E down and up, Shift is faster, and the mouse
// looks around while its right button is held. Starts at the position of the parent object.
class FreeCameraScript : public Component {
public:
    float mySensitivity = 180; // degrees per second and unit of mouse movement
    float myFlySpeed = 6;      // metres per second

    void Shown() override;
    void Frame() override;

    DESCRIBED(FreeCameraScript)

private:
    float pitch = 0;
    float yaw = 0;
};

}
