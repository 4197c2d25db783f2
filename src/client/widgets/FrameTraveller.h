#pragma once

#include "base/engine/Component.h"

namespace tolvex {

// Runs round the edge of the widget above it, clockwise from the top left, and draws its trail of sparks along.
class FrameTraveller : public Component {
public:
    void Shown() override;
    void LateFrame() override;

    DESCRIBED(FrameTraveller)

private:
    float movingSpeed = 240; // units a second
    float way = 0;           // since the corner
};

}
