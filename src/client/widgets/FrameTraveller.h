#pragma once

#include "base/engine/Component.h"

namespace tolvex {

// Goes round the edge of the widget above it, clockwise from the top left, and draws its trail of sparks along. It swells and
// shrinks as it goes.
class FrameTraveller : public Component {
public:
    void Shown() override;
    void LateFrame() override;

    DESCRIBED(FrameTraveller)

private:
    void Pulse(float seconds);

    float movingSpeed = 0.2F; // heights of the widget a second
    float way = 0;            // since the corner
    float wantedScale = 1;
};

}
