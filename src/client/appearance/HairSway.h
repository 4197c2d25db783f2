#pragma once

#include "base/engine/Component.h"

namespace tolvex {

// Lets hair that hangs down swing after its head, on the bone that carries it. It lies on his back, and never within.
class HairSway : public Component {
public:
    void Started() override;
    void LateFrame() override;

    DESCRIBED(HairSway)

private:
    Quaternion rest; // from its head
    Vector3 tip;     // in the world
    Vector3 speed;
    bool swings = false;
};

}
