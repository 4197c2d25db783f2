#pragma once

#include "base/engine/Component.h"

#include <array>

namespace tolvex {

// Keeps the arms of broad fighters outside their waist, because animations are made for slim ones.
class ArmRoom : public Component {
public:
    float wider = 0; // extra width on each side of the waist, compared with a slim fighter, in metres

    void Created() override;
    void LateFrame() override;

    DESCRIBED(ArmRoom)

private:
    struct Arm {
        float side; // 1: right, -1: left
        Ref<SceneObject> upper, lower, hand;
    };
    float Lift(const Arm& arm) const;

    Ref<SceneObject> waist;
    std::array<Arm, 2> arms{Arm{1, {}, {}, {}}, Arm{-1, {}, {}, {}}};
};

}
