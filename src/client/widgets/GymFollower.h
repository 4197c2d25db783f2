#pragma once

#include "base/engine/Component.h"
#include "base/ui/Area.h"

namespace tolvex {

// Keeps a widget over a moving target in the gym.
class GymFollower : public Component {
public:
    void Follow(const Ref<SceneObject>& followed, Vector3 aboveIt = {});
    // Stops at the screen's edge instead of being cut off.
    bool staysWhole = false;
    // Moves to the right of this area instead of covering it.
    Ref<ui::Area> keepsFree;
    Ref<ui::Area> staysBelow;

    void LateFrame() override;

    DESCRIBED(GymFollower)

private:
    Vector3 WholeAt(Vector3 place) const;

    Ref<SceneObject> target;
    Vector3 above; // in metres
};

}
