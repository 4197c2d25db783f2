#pragma once

#include "base/engine/Component.h"

namespace tolvex {

// Lets long hair swing with the head by moving its bone. It lies along the neck, even if the fighter bows.
class HairSway : public Component {
public:
    void Started() override;
    void LateFrame() override;

    DESCRIBED(HairSway)

private:
    Quaternion rest; // relative to the head
    Vector3 tip;     // in world space
    Vector3 speed;
    bool swings = false;
};

}
