#pragma once

#include "base/engine/Component.h"

namespace tolvex {

// Moves clockwise along its parent widget's edge from the top left and leaves a trail of sparks. Its size pulsates.
class FrameTraveller : public Component {
public:
    void Shown() override;
    void LateFrame() override;

    DESCRIBED(FrameTraveller)

private:
    void Pulse(float seconds);

    float movingSpeed = 0.2F; // widget heights per second
    float way = 0;            // distance from the corner
    float wantedScale = 1;
};

}
